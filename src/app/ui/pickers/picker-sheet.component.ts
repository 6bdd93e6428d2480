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
  model,
  viewChild,
} from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Platform } from '@ionic/angular/platform';
import { BACK_BUTTON_PRIORITY } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** Slides over the page and holds a template: the list to choose from. */
@Component({
  selector: 'vylo-picker-sheet',
  imports: [
    IconComponent,
    IonButtons,
    IonHeader,
    IonModal,
    IonTitle,
    IonToolbar,
    NgTemplateOutlet,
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
  protected readonly content = contentChild.required(TemplateRef);

  readonly isOpen = model.required<boolean>();
  readonly title = input<string>();
  /** What screen readers call the sheet. */
  readonly name = input<string>();
  /** No search without it. */
  readonly searchControl = input<FormControl<string | null>>();
  readonly focusAfterOpen = input(true);

  /** Until the sheet is out of sight. */
  protected readonly isDrawn = linkedSignal<boolean, boolean>({
    source: this.isOpen,
    computation: (isOpen, previous) => isOpen || Boolean(previous?.value),
  });

  constructor() {
    const { backButton } = inject(Platform);
    effect((onCleanup) => {
      if (!this.isOpen()) return;
      const listening = backButton.subscribeWithPriority(BACK_BUTTON_PRIORITY, () => this.isOpen.set(false));
      onCleanup(() => listening.unsubscribe());
    });
  }

  /** What the sheet slides over. */
  protected presentingElement(): HTMLElement | undefined {
    return this.host.closest<HTMLElement>('ion-modal, ion-router-outlet') ?? undefined;
  }

  protected close(): void {
    this.isOpen.set(false);
    // The kit has yet to put its element back where it came from.
    setTimeout(() => this.isDrawn.set(false));
  }

  protected focusSearch(): void {
    if (this.focusAfterOpen()) this.searchbar()?.setFocus();
  }
}
