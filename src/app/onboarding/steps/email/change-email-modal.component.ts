import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { ChangeEmailComponent } from './change-email.component';
import { ConfirmEmailPendingComponent } from './confirm-email-pending.component';

/** Changes the e-mail address and waits until the new one is confirmed. */
@Component({
  selector: 'vylo-change-email-modal',
  imports: [ChangeEmailComponent, ConfirmEmailPendingComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (viewMode() === 'change') {
      <vylo-change-email (emailChanged)="$event ? viewMode.set('confirm') : relay.finishAction()" />
    } @else {
      <vylo-confirm-email-pending (confirmed)="relay.finishAction()" (emailChange)="viewMode.set('change')" />
    }
  `,
  host: { class: 'page-holder' },
})
export class ChangeEmailModalComponent {
  protected readonly relay = inject(VyloPlusService);
  protected readonly viewMode = signal<'confirm' | 'change'>('change');
}
