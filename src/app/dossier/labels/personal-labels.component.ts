import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipSelectorComponent } from '@vylo/ui/choices/chips/chip-selector.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { injectLabelChoice } from './label-choice';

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
    @if (choice.labels().length > 0) {
      <vylo-chip-selector [formControl]="choice.control" [chips]="choice.labels()" />
      <button type="button" class="link" (click)="choice.manage()">
        {{ texts().personalLabels.manage }}
      </button>
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.save"
        [disabled]="choice.control.pristine"
        (buttonClick)="save()"
      />
    } @else {
      <vylo-notice type="info" [infoText]="texts().personalLabels.hint" />
      <vylo-button
        type="secondary"
        [buttonText]="texts().personalLabels.createNew"
        (buttonClick)="choice.manage()"
      />
    }
  `,
  host: { class: 'dialog stack' },
})
export class PersonalLabelsComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);

  readonly dossierItem = input.required<DossierItem>();

  protected readonly texts = injectTexts();
  protected readonly choice = injectLabelChoice(this.dossierItem);

  protected save(): void {
    const personalLabels = this.choice.chosen();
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
