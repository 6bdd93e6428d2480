import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { backAnimated, go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import {
  selectBooking,
  selectButtonLabel,
  selectInitialRoute,
} from '../public/medicosearch-appointment.store';
import { AppointmentInShortComponent } from '../widgets/appointment-in-short.component';

/** The appointment is booked; some doctors still have to confirm it. */
@Component({
  selector: 'vylo-doctor-appointment-confirmation',
  imports: [
    AppointmentInShortComponent,
    BlockBackDirective,
    ButtonComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame [title]="texts().common.actions.bookAppointment" vyloBlockBack>
      <vylo-page-result-content
        bigTitle
        [icon]="status === 'ACCEPTED' ? 'vylo-admin-confirmation' : 'vylo-admin-pending'"
        [title]="confirmation().title[status]"
        [text]="confirmation().note[status]"
        [pushRequestText]="texts().common.messages.activatePushForAppointments"
      >
        <div answer class="stack">
          @for (appointment of booking().data; track appointment.id) {
            <vylo-appointment-in-short
              [start]="appointment.startTime"
              [address]="appointment.doctorAddress"
              [isRequested]="appointment.bookingStatus === 'PENDING'"
            />
          }
        </div>
      </vylo-page-result-content>
      <vylo-button [buttonText]="texts().common.actions.toDossier" (buttonClick)="openDossier()" />
      @if (buttonLabel(); as label) {
        <vylo-button type="secondary" [buttonText]="label" (buttonClick)="goToInitialRoute()" />
      }
    </vylo-page-frame>
  `,
})
export class DoctorAppointmentConfirmationPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly initialRoute = this.store.selectSignal(selectInitialRoute);

  protected readonly texts = injectTexts();
  protected readonly booking = this.store.selectSignal(selectBooking);
  protected readonly buttonLabel = this.store.selectSignal(selectButtonLabel);
  protected readonly status =
    inject(ActivatedRoute).snapshot.paramMap.get('bookingStatus')?.toUpperCase() === 'ACCEPTED'
      ? 'ACCEPTED'
      : 'PENDING';
  protected readonly confirmation = computed(() => this.texts().doctor.appointment.confirmation);

  ionViewWillEnter(): void {
    this.store.dispatch(LayoutActions.doctorConfirmationEntered());
  }

  protected openDossier(): void {
    this.store.dispatch(backAnimated({ path: ['/page/dossier'] }));
  }

  protected goToInitialRoute(): void {
    const route = this.initialRoute();
    if (route) this.store.dispatch(go({ path: [route] }));
  }
}
