import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  TemplateRef,
  contentChild,
  effect,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Platform } from '@ionic/angular/platform';
import { BACK_BUTTON_PRIORITY } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { type Picker } from './picker';

type ShownPicker = Pick<
  Picker<object, unknown>,
  | 'title'
  | 'label'
  | 'itemNotFoundText'
  | 'focusAfterOpen'
  | 'isOpen'
  | 'searchControl'
  | 'rows'
  | 'hits'
  | 'hasMore'
  | 'drawMore'
>;

/** Slides over the page with the list of a picker, which projects how it draws its rows. */
@Component({
  selector: 'vylo-picker-sheet',
  imports: [
    IonContent,
    IonHeader,
    IonModal,
    IonToolbar,
    ListEndComponent,
    ModalHeaderComponent,
    NgTemplateOutlet,
    NoContentComponent,
    ReactiveFormsModule,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './picker-sheet.component.html',
  styleUrl: './picker-sheet.component.scss',
})
export class PickerSheetComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly searchbar = viewChild(SearchbarComponent);
  protected readonly texts = injectTexts();
  protected readonly rows = contentChild.required(TemplateRef);

  readonly picker = input.required<ShownPicker>();
  readonly hasSearch = input(true);

  /** Until the sheet is out of sight. */
  protected readonly isDrawn = linkedSignal<boolean, boolean>({
    source: () => this.picker().isOpen(),
    computation: (isOpen, previous) => isOpen || Boolean(previous?.value),
  });

  constructor() {
    const { backButton } = inject(Platform);
    effect((onCleanup) => {
      const { isOpen } = this.picker();
      if (!isOpen()) return;
      const listening = backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () => isOpen.set(false));
      onCleanup(() => listening.unsubscribe());
    });
  }

  /** What the sheet slides over. */
  protected presentingElement(): HTMLElement | undefined {
    return this.host.closest<HTMLElement>('ion-modal, ion-router-outlet') ?? undefined;
  }

  protected close(): void {
    this.picker().isOpen.set(false);
    // The kit has yet to put its element back where it came from, and the next tap may be quicker.
    setTimeout(() => this.isDrawn.set(this.picker().isOpen()));
  }

  protected focusSearch(): void {
    if (this.picker().focusAfterOpen()) this.searchbar()?.setFocus();
  }
}
