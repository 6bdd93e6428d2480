import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { ConnectState, selectConnectState } from '../public/doctor-connect.store';
import { injectPageDoctor } from '../public/page-doctor';
import { getConnectableName } from '../public/provider-rules';
import { ConnectionOutcomeComponent, type Outcome } from './connection-outcome.component';

/** Waits for the practice's answer and shows it. */
@Component({
  selector: 'vylo-doctor-connection-result-page',
  imports: [ConnectionOutcomeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-connection-outcome [outcome]="outcome()" />`,
})
export class ConnectionSentPage {
  private readonly state = inject(Store).selectSignal(selectConnectState);
  private readonly texts = injectTexts();
  private readonly provider = injectPageDoctor('id').doctor;

  protected readonly outcome = computed((): Outcome => {
    const { result } = this.texts().doctor.connect;
    const withName = (text: string) =>
      fillPlaceholders(text, { name: escapeHtml(getConnectableName(this.provider())) });
    const outcomes: Record<ConnectState, Outcome> = {
      LOADING: { title: result.waitingText },
      ACCEPTED: {
        icon: 'vylo-admin-confirmation',
        title: result.acceptedTitle,
        text: withName(result.acceptedText),
      },
      DECLINED: { icon: 'vylo-admin-fail', title: result.declinedTitle, text: withName(result.declinedText) },
      PENDING: {
        icon: 'vylo-admin-pending',
        title: result.pendingTitle,
        text: result.pendingText,
        pushRequestText: result.activatePushForDoctorDocs,
      },
      ERROR: { icon: 'vylo-admin-fail', title: result.errorTitle, text: result.errorText },
    };
    return outcomes[this.state() ?? ConnectState.LOADING];
  });
}
