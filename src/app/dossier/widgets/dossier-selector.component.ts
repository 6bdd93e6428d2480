import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  model,
  output,
  untracked,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { injectChoiceModal } from '@vylo/ui/pickers/choice-modal';
import { PickerFieldComponent } from '@vylo/ui/pickers/picker-field.component';
import type { DossierItem } from '../public/dossier-item';
import { DossierItemType } from '../public/dossier-item-type';
import { DossierActions } from '../public/dossier.actions';
import { formatFileSizeInMb, isAboveSizeLimit, writeMb } from '../public/file-size';
import { selectUploadOfSelector } from '../public/medical-document.store';
import type { UploadOrigin } from '../public/upload-flow';
import { toDossierCard } from './dossier-card';
import { DossierItemCardComponent } from './dossier-item-card.component';

type Items = readonly DossierItem[];

/** Takes entries of the dossier into a form, and new documents, which it adds to both. */
@Component({
  selector: 'vylo-dossier-selector',
  imports: [
    ButtonComponent,
    CardComponent,
    DossierItemCardComponent,
    NoContentComponent,
    PickerFieldComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dossier-selector.component.html',
  styles: `
    :host {
      display: block;
    }

    .below {
      margin-top: var(--vylo-space-m);
    }
  `,
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class DossierSelectorComponent {
  protected readonly modal = injectChoiceModal<Items>('modal_dossier_selector', {
    load: async () => (await import('./dossier-selector-modal.component')).DossierSelectorModalComponent,
  });
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  protected readonly field = inject<FieldControl<Items>>(FieldControl);
  protected readonly texts = injectTexts();

  /** Above the list. */
  readonly title = input<string>();
  readonly label = input<string>();
  readonly placeholder = input<string>();
  /** As long as nothing is chosen. */
  readonly noSelectionTitle = input<string>();
  readonly noSelectionNote = input<string>();
  readonly selectableDossierItemTypes = input<readonly DossierItemType[]>(Object.values(DossierItemType));
  /** Bytes. What the user has added may not be larger. */
  readonly selectableSizeTreshold = input<number>();
  /** Says above the list why some entries cannot be chosen. */
  readonly disabledItemsNotice = input<string>();
  /**
   * What a new document is for, where one page shows one thing after the other: it comes to that one alone, and still
   * does when the user is back there.
   */
  readonly purpose = input<string>();
  /** Decides how a new document is confirmed. */
  readonly uploadOrigin = input<UploadOrigin>('DOSSIER_SELECTOR');
  /** As they were when they were chosen. */
  readonly selectedItems = model<Items>([]);

  readonly vyloChange = output<Items>();

  protected readonly names = computed(() =>
    this.selectedItems()
      .map((item) => toDossierCard(item, this.texts()).title)
      .join('; '),
  );

  private readonly selectorId = computed(() => this.purpose() ?? this.field.id);
  protected readonly upload = computed(() =>
    this.store.selectSignal(selectUploadOfSelector(this.selectorId()))(),
  );
  /** As the list will show it. Whoever waited for that could send a message without its document. */
  private readonly uploadedItem = computed(() => {
    const { success, data } = this.upload() ?? {};
    if (!success || !data?.id) return undefined;
    const isStructured = 'structuredType' in data && Boolean(data.structuredType);
    const type = isStructured
      ? DossierItemType.STRUCTURED_DOCUMENT
      : DossierItemType.UPLOADED_MEDICAL_DOCUMENT;
    return { ...data, type, dateTime: new Date().toISOString(), read: true } as DossierItem;
  });

  constructor() {
    this.field.written.subscribe((items) => this.selectedItems.set(items ?? []));
    effect(() => {
      // What is ticked in the list takes the place of all that was chosen before.
      const item = this.modal.isOpen() ? undefined : this.uploadedItem();
      if (item) untracked(() => this.takeUploaded(item));
    });
  }

  protected openModal(): void {
    this.modal.open(
      {
        title: this.title() ?? this.texts().dossier.selector.title,
        selectedItems: this.selectedItems(),
        isSelectable: (item: DossierItem) => this.isOfRightType(item) && !this.isTooLarge(item),
        disabledItemsNotice: this.disabledItemsNotice(),
      },
      (chosen) => this.apply(chosen),
    );
  }

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly addDocument = (): void =>
    this.store.dispatch(
      DossierActions.documentSelectorUploadButtonClicked({
        selectorId: this.selectorId(),
        origin: this.uploadOrigin(),
      }),
    );

  protected remove({ id }: DossierItem): void {
    this.apply(this.selectedItems().filter((item) => item.id !== id));
  }

  private takeUploaded(item: DossierItem): void {
    const { exceededGivenFileSize, rejectedFile } = this.texts().wallet.documents.errors;
    if (this.isTooLarge(item)) {
      const sizeInMB = writeMb(formatFileSizeInMb(this.selectableSizeTreshold()), this.texts());
      void this.notify.notifyError(fillPlaceholders(exceededGivenFileSize, { sizeInMB }));
    } else if (this.isOfRightType(item)) {
      this.apply([item, ...this.selectedItems().filter(({ id }) => id !== item.id)]);
    } else {
      void this.notify.notifyError(rejectedFile);
    }
    this.store.dispatch(DossierActions.dossierSelectorUploadedMedicalDocumentSelected());
  }

  private isOfRightType({ type }: DossierItem): boolean {
    return this.selectableDossierItemTypes().includes(type);
  }

  private isTooLarge(item: DossierItem): boolean {
    return isAboveSizeLimit(item, this.selectableSizeTreshold());
  }

  private apply(items: Items): void {
    this.selectedItems.set(items);
    this.field.touch();
    this.field.report(items);
    this.vyloChange.emit(items);
  }
}
