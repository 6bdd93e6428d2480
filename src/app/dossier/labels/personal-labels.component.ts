import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  computed,
  effect,
  inject,
  input,
} from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { selectLabelsFor } from '@vylo/dossier/public/dossier.selectors';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { selectAddedLabelIds } from '@vylo/dossier/public/personal-label.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipSelectorComponent } from '@vylo/ui/choices/chips/chip-selector.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** The labels of one entry. */
@Component({
  selector: 'vylo-personal-labels',
  imports: [
    ButtonComponent,
    ChipSelectorComponent,
    ModalHeaderComponent,
    NoticeComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().personalLabels.label" (closeClick)="close()" />
    @if (labels().length > 0) {
      <vylo-chip-selector [formControl]="personalLabelsControl" [chips]="labels()" />
      <button type="button" class="link" (click)="manage()">{{ texts().personalLabels.manage }}</button>
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.save"
        [disabled]="personalLabelsControl.pristine"
        (buttonClick)="save()"
      />
    } @else {
      <vylo-notice type="info" [infoText]="texts().personalLabels.hint" />
      <vylo-button
        type="secondary"
        [buttonText]="texts().personalLabels.createNew"
        (buttonClick)="manage()"
      />
    }
  `,
  host: { class: 'dialog stack' },
})
export class PersonalLabelsComponent implements OnInit {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly addedLabelIds = this.store.selectSignal(selectAddedLabelIds);

  readonly dossierItem = input.required<DossierItem>();

  protected readonly texts = injectTexts();
  private readonly offered = computed(() => this.store.selectSignal(selectLabelsFor(this.dossierItem())));
  protected readonly labels = computed(() => this.offered()());
  protected readonly personalLabelsControl = new FormControl<readonly string[]>([], { nonNullable: true });

  constructor() {
    let known = this.addedLabelIds();
    // Who makes a label from here wants it on this entry.
    effect(() => {
      const added = this.addedLabelIds().filter((id) => !known.includes(id));
      known = this.addedLabelIds();
      if (added.length === 0) return;
      this.personalLabelsControl.setValue([...this.personalLabelsControl.value, ...added]);
      this.personalLabelsControl.markAsDirty();
    });
  }

  ngOnInit(): void {
    this.personalLabelsControl.setValue(this.dossierItem().labels.map(({ id }) => id));
  }

  protected manage(): void {
    this.store.dispatch(PersonalLabelActions.openManageLabelModalClicked());
  }

  protected save(): void {
    const personalLabels = this.personalLabelsControl.value.flatMap(
      (chosen) => this.labels().find(({ id }) => id === chosen) ?? [],
    );
    this.store.dispatch(
      DossierActions.labelsChosen({ dossierItemId: this.dossierItem().id, personalLabels }),
    );
    this.close();
  }

  protected close(): void {
    this.modals
      .dismiss('modal_personal_labels')
      .catch((error: unknown) => logger.error('PersonalLabelsComponent: dismiss failed', error));
  }
}
