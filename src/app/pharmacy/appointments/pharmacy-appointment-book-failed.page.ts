import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { type Action, Store } from '@ngrx/store';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { back, backAnimated, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

interface Failure {
  title: string;
  lead: string;
  /** What to do next. */
  way: string;
  action: Action;
}

/** An appointment was not booked, changed or cancelled. */
@Component({
  selector: 'vylo-pharmacy-appointment-book-failed',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/page/dossier">
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-fail"
        [title]="failure().title"
        [text]="failure().lead"
      />
      <vylo-button [buttonText]="failure().way" (buttonClick)="goOn()" />
    </vylo-page-frame>
  `,
})
export class PharmacyAppointmentBookFailedPage {
  private readonly store = inject(Store);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly isFromVaccination = inject(RoutingStateService)
    .getHistory()
    .some((url) => url.includes('vaccination/start'));

  protected readonly texts = injectTexts();
  protected readonly failure = computed((): Failure => {
    const { common, doctor, pharmacy } = this.texts();
    const { bookFailed, editFailed } = pharmacy.book;
    const { refused } = doctor.appointment.modal.delete;
    const goBack = { way: common.actions.back, action: back() };
    const failures: Partial<Record<string, Failure>> = {
      edit: { ...editFailed, ...goBack },
      noAnswer: { title: common.error.noAnswer, lead: common.appointments.lookInDossier, ...goBack },
      tooLate: { title: editFailed.title, lead: pharmacy.appointment.tooLate, ...goBack },
      deleteRefused: { title: common.appointments.deleteFailed.title, lead: refused.CANCEL, ...goBack },
      slotGone: {
        title: editFailed.title,
        lead: common.appointments.slotGone,
        way: common.actions.chooseNewTimeslot,
        action: go({
          path: ['/pharmacy-appointment/select-timeslot', this.query.get('id') ?? ''],
          extras: { replaceUrl: true },
        }),
      },
    };
    return (
      failures[this.query.get('mode') ?? ''] ?? {
        title: bookFailed.title,
        lead: bookFailed.lead,
        way: this.isFromVaccination ? bookFailed.backToVaccination : bookFailed.back,
        action: backAnimated({
          path: [this.isFromVaccination ? '/vaccination/start' : '/my-pharmacies/search'],
        }),
      }
    );
  });

  protected goOn(): void {
    this.store.dispatch(this.failure().action);
  }
}
