import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { back, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** What became of a cancellation, wherever the appointment had been booked. */
@Component({
  selector: 'vylo-cancellation-result',
  imports: [BlockBackDirective, ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      [defaultHref]="isCancelled ? undefined : '/'"
      [title]="texts().common.actions.cancelAppointment"
      [vyloBlockBack]="isCancelled"
    >
      <vylo-page-result-content
        bigTitle
        [icon]="isCancelled ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
        [title]="result().title"
        [text]="result().text"
      />
      @if (pharmacyId) {
        <vylo-button [buttonText]="texts().common.actions.toPharmacy" (buttonClick)="openPharmacy()" />
      } @else if (isCancelled) {
        <vylo-button [buttonText]="texts().common.actions.toOverview" (buttonClick)="openOverview()" />
      } @else {
        <vylo-button [buttonText]="texts().common.actions.back" (buttonClick)="goBack()" />
      }
    </vylo-page-frame>
  `,
})
export class CancellationResultPage {
  private readonly store = inject(Store);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;

  protected readonly texts = injectTexts();
  protected readonly isCancelled =
    (this.query.get('status') ?? this.query.get('result') ?? 'success') === 'success';

  private readonly keepsPrescription =
    this.isCancelled && this.query.get('isVaccinationWithPrescription') === 'true';
  /** Where the prescription waits for the next appointment. */
  protected readonly pharmacyId = this.keepsPrescription && this.query.get('pharmacyId');

  protected readonly result = computed(() => {
    const { common, doctor } = this.texts();
    const { succeeded, refused } = doctor.appointment.modal.delete;
    if (this.isCancelled) {
      const { title, vaccinationAppointmentLead } = common.appointments.delete;
      return { title, text: this.keepsPrescription ? vaccinationAppointmentLead : succeeded.CANCEL };
    }
    // Only after a clear "no", such as one that comes too late, the appointment holds for sure.
    return this.query.get('reason') === 'refused'
      ? { title: common.appointments.deleteFailed.title, text: refused.CANCEL }
      : { title: common.error.noAnswer, text: common.appointments.lookInDossier };
  });

  protected openPharmacy(): void {
    if (this.pharmacyId) this.store.dispatch(goAsRoot({ path: ['/my-pharmacies/list', this.pharmacyId] }));
  }

  protected openOverview(): void {
    this.store.dispatch(goAsRoot({ path: ['/page/dossier'] }));
  }

  protected goBack(): void {
    this.store.dispatch(back());
  }
}
