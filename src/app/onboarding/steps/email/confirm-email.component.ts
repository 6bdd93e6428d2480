import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { ChangeEmailComponent } from './change-email.component';
import { ConfirmEmailPendingComponent } from './confirm-email-pending.component';

/** Ends once the e-mail address is confirmed. Until then the user can have the mail again, or correct the address. */
@Component({
  selector: 'vylo-confirm-email',
  imports: [ChangeEmailComponent, ConfirmEmailPendingComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (viewMode() === 'change') {
      <vylo-change-email (emailChanged)="wait()" (formInvalidChanged)="isFormInvalid.set($event)" />
    } @else {
      <vylo-confirm-email-pending (confirmed)="relay.finishAction()" (emailChange)="change()" />
    }
  `,
  host: { class: 'page-holder' },
})
export class ConfirmEmailComponent {
  private readonly form = viewChild(ChangeEmailComponent);
  protected readonly relay = inject(VyloPlusService);

  protected readonly viewMode = signal<'confirm' | 'change'>('confirm');
  protected readonly isFormInvalid = signal(false);

  constructor() {
    // Alone it needs no "continue": there is nothing to go on to.
    if (this.relay.context.vyloPlusActions.length > 1) this.wait();
  }

  protected wait(): void {
    this.viewMode.set('confirm');
    this.relay.updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.continue,
        disabled: signal(true),
        onClick: () => undefined,
      },
    });
  }

  protected change(): void {
    this.isFormInvalid.set(false);
    this.viewMode.set('change');
    this.relay.updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.confirm,
        disabled: this.isFormInvalid,
        onClick: () => this.form()?.onConfirm(),
      },
    });
  }
}
