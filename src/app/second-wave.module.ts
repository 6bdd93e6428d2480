import { EnvironmentInjector, NgModule, inject } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FeedbackModule } from './analytics/feedback/feedback.module';
import { RouterTrackingModule } from './analytics/public/router-tracking.module';
import { PushModule } from './analytics/push/push.module';
import { BookingStoreModule } from './booking/booking-store.module';
import { ModalEffects } from './core/modals/modal.effects';
import { medicalMessageFeature } from './doctors/public/medical-message.store';
import { DoctorDocumentStoreModule } from './doctors/sharing/doctor-document-store.module';
import { DossierModule } from './dossier/dossier.module';
import { TabPagesModule } from './home/tabs/tab-pages.module';
import { AccountLinkingModule } from './identity/account-linking/account-linking.module';
import { KycModule } from './identity/identity-check/kyc.module';
import { LegacyGuestModule } from './identity/legacy-guest/legacy-guest.module';
import { LegalModule } from './identity/legal/legal.module';
import { LockScreenModule } from './identity/lock-screen/lock-screen.module';
import { LoginFasterModule } from './identity/login-faster/login-faster.module';
import { LoginModule } from './identity/login/login.module';
import { SharedAuthModule } from './identity/session/shared-auth.module';
import { RecoFlowModule } from './onboarding/upgrade/reco-flow.module';
import { PharmacyAppointmentStoreModule } from './pharmacy/appointments/pharmacy-appointment-store.module';
import { ProfileModule } from './profile/profile.module';
import { CitiesStoreModule } from './root/device/cities-store.module';
import { rootEffects } from './root/root-effects';
import { CallBackStoreModule } from './telemedicine/call-back/call-back-store.module';
import { defineLinkElements } from './ui/rich-text/link-elements';

/**
 * Slices and effects that the first screen can do without. They come right after it and miss nothing:
 * whatever happened until then is told to them in its order. Every page but the first ones waits for them.
 */
@NgModule({
  imports: [
    AccountLinkingModule,
    BookingStoreModule,
    CallBackStoreModule,
    CitiesStoreModule,
    DoctorDocumentStoreModule,
    DossierModule,
    FeedbackModule,
    KycModule,
    LegacyGuestModule,
    LegalModule,
    LockScreenModule,
    LoginFasterModule,
    LoginModule,
    PharmacyAppointmentStoreModule,
    ProfileModule,
    PushModule,
    RecoFlowModule,
    RouterTrackingModule,
    SharedAuthModule,
    TabPagesModule,
    // What the device has kept of messages waits here for its page.
    StoreModule.forFeature(medicalMessageFeature),
    EffectsModule.forFeature([...rootEffects, ModalEffects]),
  ],
})
export class SecondWaveModule {
  constructor() {
    defineLinkElements(inject(EnvironmentInjector));
  }
}
