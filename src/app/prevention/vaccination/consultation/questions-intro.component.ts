import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { selectAppointmentHolder } from '../../public/vaccination-consultation.store';

/** The questions say "you" to everybody: who asks for somebody else has to answer for them. */
@Component({
  selector: 'vylo-questions-intro',
  imports: [NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (forWhom(); as text) {
      <vylo-notice type="info" [infoText]="text" />
    }
    <p>{{ texts().common.form.label.mandatoryFieldHint }}</p>
  `,
  host: { class: 'stack' },
})
export class QuestionsIntroComponent {
  private readonly holder = inject(Store).selectSignal(selectAppointmentHolder);

  protected readonly texts = injectTexts();
  protected readonly forWhom = computed(() => {
    const { someoneElse, firstName, lastName } = this.holder();
    const { forWhom } = this.texts().vaccination.consultation.questionnaire;
    return someoneElse && fillPlaceholders(forWhom, { name: escapeHtml(`${firstName} ${lastName}`) });
  });
}
