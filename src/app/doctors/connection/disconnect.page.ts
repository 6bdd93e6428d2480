import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectDisconnectRequestState } from '../public/doctor-connect.store';
import { injectPageDoctor } from '../public/page-doctor';
import { getConnectableName } from '../public/provider-rules';
import { ConnectionOutcomeComponent, type Outcome } from './connection-outcome.component';

/** Whether the connection has ended. */
@Component({
  selector: 'vylo-doctor-disconnect-page',
  imports: [ConnectionOutcomeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-connection-outcome [outcome]="outcome()" />`,
})
export class DisconnectPage {
  private readonly request = inject(Store).selectSignal(selectDisconnectRequestState);
  private readonly texts = injectTexts();
  private readonly provider = injectPageDoctor('id').doctor;

  protected readonly outcome = computed((): Outcome => {
    const { disconnect } = this.texts().doctor.connect;
    const { success, error } = this.request();
    const name = escapeHtml(getConnectableName(this.provider()));
    if (success) {
      return {
        icon: 'vylo-admin-confirmation',
        title: disconnect.successTitle,
        text: fillPlaceholders(disconnect.successText, { name }),
      };
    }
    if (error) {
      const { noAnswer } = this.texts().common.error;
      const isUnclear = error === 'noAnswer';
      return {
        icon: 'vylo-admin-fail',
        title: isUnclear ? noAnswer : disconnect.failureTitle,
        text: fillPlaceholders(isUnclear ? disconnect.unclearText : disconnect.failureText, { name }),
      };
    }
    return { title: this.texts().common.messages.loading };
  });
}
