import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectResult } from '@vylo/symptomchecker/public/symptomchecker.store';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { selectAssessmentId, selectTimeframeRequest } from '../public/tessan-time-frame.store';

interface Message {
  title: string;
  /** Markup. */
  lead: string;
}

/** What became of a report to the insurer. It can't be taken back, and neither can the page. */
@Component({
  selector: 'vylo-time-frame-outcome',
  imports: [BlockBackDirective, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="flex-layout" aria-live="polite" vyloBlockBack>
      @if (request().loading) {
        <vylo-page-result-content loading [title]="texts().tessanTimeFrame.common.loading" />
      } @else if (message(); as message) {
        <vylo-page-result-content
          bigTitle
          [icon]="request().success || isKnown() ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
          [title]="message.title"
          [text]="message.lead"
        >
          <ng-content />
        </vylo-page-result-content>
      }
    </div>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TimeFrameOutcomeComponent {
  readonly success = input.required<Message>();
  readonly error = input.required<Message>();
  /** Markup: what the insurer has heard, if only the answer got lost. */
  readonly known = input.required<string>();

  private readonly store = inject(Store);
  private readonly assessmentId = this.store.selectSignal(selectAssessmentId);
  private readonly assessment = this.store.selectSignal(selectResult);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectTimeframeRequest);
  protected readonly isKnown = computed(() => {
    const { data } = this.assessment();
    return data?.id === this.assessmentId() && data?.extensions?.timeFrameStatus === 'booked';
  });
  protected readonly message = computed(() => {
    const { success, error } = this.request();
    if (success) return this.success();
    if (!error) return undefined;
    if (this.isKnown()) return { title: this.success().title, lead: this.known() };
    return error === 'noAnswer' ? this.texts().tessanTimeFrame.common.noAnswer : this.error();
  });
}
