import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { ItemCardSmallComponent } from './widgets/item-card-small.component';

/**
 * How every booking with a doctor begins: with whom it will be, and what to know before.
 * What stands inside the element follows, as soon as the doctor is known.
 */
@Component({
  selector: 'vylo-booking-info',
  imports: [CardComponent, ItemCardSmallComponent, LoadingContainerComponent, ProvidedByComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container skeleton="card" [repeat]="2" [requestState]="page.request()" (retry)="retry()">
      @if (page.doctor(); as doctor) {
        <vylo-item-card-small
          icon="vylo-dossier-appointment-s"
          [title]="doctor.practitioner?.name ?? doctor.organization.name"
        />
        <ng-content select="vylo-doctor-detail-card" />
        <h2>{{ texts().common.messages.info }}</h2>
        <vylo-card>
          <div class="stack">
            <p>{{ texts().doctor.appointment.infoMain1 }}</p>
            <p>{{ texts().doctor.appointment.infoMain2 }}</p>
            @if (note()) {
              <p>{{ note() }}</p>
            }
          </div>
        </vylo-card>
        <ng-content />
        <vylo-provided-by [providedBy]="texts().common.messages.serviceProvidedBy + ' ' + providedBy()" />
      }
    </vylo-loading-container>
  `,
  host: { class: 'stack' },
})
export class BookingInfoComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly page = injectPageDoctor();

  /** Who runs the booking service. */
  readonly providedBy = input.required<string>();
  /** What is special about that service. */
  readonly note = input<string>();

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.page.doctorId }));
  }
}
