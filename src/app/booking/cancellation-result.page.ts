import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { back, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { cancellationResult } from './cancellation-result';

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
    const result = cancellationResult(this.texts(), this.isCancelled, this.query.get('reason'));
    const { vaccinationAppointmentLead } = this.texts().common.appointments.delete;
    return this.keepsPrescription ? { ...result, text: vaccinationAppointmentLead } : result;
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
