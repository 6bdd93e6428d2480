import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  signal,
  untracked,
} from '@angular/core';
import { FormControl, FormRecord, ReactiveFormsModule, Validators } from '@angular/forms';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { type PersonalLabel, getNextAvailableColor } from '@vylo/dossier/public/personal-label';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { selectPersonalLabels } from '@vylo/dossier/public/personal-label.store';
import { ShowWhenDirective } from '@vylo/profile/widgets/show-when.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

const MAX_CHARACTERS = 20;
const MAX_LABELS = 10;

/** Makes, renames and deletes labels. A name is saved when its field is left. */
@Component({
  selector: 'vylo-manage-personal-labels',
  imports: [
    ButtonComponent,
    InputComponent,
    IonContent,
    IonFooter,
    ModalToolbarComponent,
    NoticeComponent,
    ReactiveFormsModule,
    ShowWhenDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './manage-personal-labels.component.html',
  styleUrl: './manage-personal-labels.component.scss',
})
export class ManagePersonalLabelsComponent implements ViewWillEnter, ViewWillLeave {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly labels = this.store.selectSignal(selectPersonalLabels);
  private readonly draft = signal<PersonalLabel | undefined>(undefined);

  protected readonly texts = injectTexts();
  protected readonly maxCharacters = MAX_CHARACTERS;
  /** By the id of the label. */
  protected readonly names = new FormRecord<FormControl<string>>({});

  /** The one that is not stored yet. */
  protected readonly newLabel = computed(() => {
    const draft = this.draft();
    return this.labels().some(({ id }) => id === draft?.id) ? undefined : draft;
  });
  protected readonly rows = computed(() => {
    const newLabel = this.newLabel();
    return newLabel ? [...this.labels(), newLabel] : this.labels();
  });
  protected readonly hasReachedLimit = computed(() => this.rows().length >= MAX_LABELS);

  constructor() {
    effect(() => {
      this.fillIn(this.rows());
      // Once it is stored, it is a label like all others.
      if (!this.newLabel()) untracked(() => this.forgetDraft());
    });
  }

  ionViewWillEnter(): void {
    this.store.dispatch(PersonalLabelActions.manageLabelModalOpened());
  }

  /** What was typed last is saved, whichever way leads out. */
  ionViewWillLeave(): void {
    this.leaveField();
  }

  protected leaveField(): void {
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  }

  protected create(): void {
    this.draft.set({ id: crypto.randomUUID(), name: '', color: getNextAvailableColor(this.labels()) });
  }

  protected discard(): void {
    this.draft.set(undefined);
  }

  protected delete({ id }: PersonalLabel): void {
    this.store.dispatch(PersonalLabelActions.deleteLabelClicked({ personalLabelId: id }));
  }

  protected save(label: PersonalLabel): void {
    const control = this.names.controls[label.id];
    // A field that is taken away is left, too.
    const isShown = this.rows().some(({ id }) => id === label.id);
    if (!isShown || !control?.valid || control.pristine) return;
    const personalLabel = { ...label, name: control.value };
    this.store.dispatch(
      label.id === this.newLabel()?.id
        ? PersonalLabelActions.saveNewTriggered({ personalLabel })
        : PersonalLabelActions.updateTriggered({ personalLabel }),
    );
  }

  protected close(): void {
    this.modals
      .dismiss('modal_manage_labels')
      .catch((error: unknown) => logger.error('onDismissModal failed', error));
  }

  /** The label's name may have changed while it was on its way. */
  private forgetDraft(): void {
    const stored = this.labels().find(({ id }) => id === this.draft()?.id);
    this.draft.set(undefined);
    if (stored) this.save(stored);
  }

  /** What the user has typed and not saved yet stays. */
  private fillIn(rows: readonly PersonalLabel[]): void {
    for (const id of Object.keys(this.names.controls)) {
      if (!rows.some((row) => row.id === id)) this.names.removeControl(id);
    }
    for (const { id, name } of rows) {
      const control = this.names.controls[id];
      if (!control) this.names.addControl(id, nameControl(name));
      else if (control.pristine || control.value === name) control.reset(name);
    }
  }
}

const nameControl = (name: string): FormControl<string> =>
  new FormControl(name, {
    nonNullable: true,
    validators: [Validators.maxLength(MAX_CHARACTERS), ...FormValidators.notEmpty, FormValidators.whitespace],
  });
