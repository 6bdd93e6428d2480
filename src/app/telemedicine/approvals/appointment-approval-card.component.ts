import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { ContextMenuService } from '@vylo/ui/cards/context-menu.service';
import type { AppointmentApproval } from '../public/appointment-approval';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';
import { selectExtendedAppointmentApproval } from '../public/appointment-approval.store';
import { endsWithYear, getApprovalEndDate, isExtendable } from '../public/approval-period';
import { describeApproval, findDoctor } from './approval-description';

/** An approval that holds. It leads to the doctors whom it is for, and can be extended. */
@Component({
  selector: 'vylo-appointment-approval-card',
  imports: [ButtonComponent, CardComponent, NgTemplateOutlet, SwissDatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (wayOn(); as wayOn) {
      <vylo-card
        detailIcon="vylo-essential-forward"
        [titleIcon]="about().icon"
        [title]="about().title"
        (clickCard)="store.dispatch(wayOn)"
      >
        <ng-container [ngTemplateOutlet]="facts" />
      </vylo-card>
    } @else {
      <vylo-card [titleIcon]="about().icon" [title]="about().title">
        <ng-container [ngTemplateOutlet]="facts" />
      </vylo-card>
    }

    <ng-template #facts>
      <dl class="labelled-values">
        @if (about().target; as target) {
          <dt>{{ about().targetLabel }}</dt>
          <dd>{{ target }}</dd>
        }
        <dt>{{ card().timeFrame }}</dt>
        <dd>{{ approval().startDate | swissDate: format }} – {{ approval().endDate | swissDate: format }}</dd>
      </dl>
      @if (canExtend()) {
        <vylo-button
          iconOnly
          type="transparent"
          icon="vylo-essential-more"
          trackingLabel="approval_menu"
          [buttonText]="card().more + ': ' + about().target"
          [disabled]="extension().loading"
          (buttonClick)="openMenu($event)"
        />
      }
    </ng-template>
  `,
  styles: `
    vylo-card {
      height: 100%;
    }

    vylo-button {
      position: absolute;
      /* The button's drawing ends where the text does. */
      inset-block-end: -10px;
      inset-inline-end: -10px;
      margin: 0;
    }

    dl {
      padding-inline-end: var(--vylo-target-size);
    }
  `,
})
export class AppointmentApprovalCardComponent {
  private readonly menus = inject(ContextMenuService);
  private readonly texts = injectTexts();
  protected readonly store = inject(Store);

  readonly approval = input.required<AppointmentApproval>();

  protected readonly format = DateFormat.DISPLAY;
  protected readonly card = computed(
    () => this.texts().appointmentApproval.overview.approvedAppointments.card,
  );
  protected readonly about = computed(() => describeApproval(this.approval(), this.texts()));
  protected readonly wayOn = computed(() => findDoctor(this.approval()));
  /** One at a time, so that nobody takes the answer about another one for theirs. */
  protected readonly extension = this.store.selectSignal(selectExtendedAppointmentApproval);
  protected readonly canExtend = computed(() => isExtendable(this.approval()));

  protected async openMenu(event: Event): Promise<void> {
    const appointmentApproval = this.approval();
    const { extendAppointment, extendAppointmentUntil } = this.texts().common.actions;
    const isUntilNewYear = endsWithYear(getApprovalEndDate(appointmentApproval.endDate, 'extension'));
    this.store.dispatch(AppointmentApprovalActions.extendAppointmentModalOpened({ appointmentApproval }));
    const chosen = await this.menus.choose(event, [
      {
        actionId: 'extend-appointment',
        icon: 'vylo-essential-time',
        name: isUntilNewYear ? extendAppointmentUntil : extendAppointment,
      },
    ]);
    if (chosen) this.store.dispatch(AppointmentApprovalActions.extendAppointmentModalClicked());
  }
}
