import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { onlyIf } from './core/navigation/only-if';
import { SosPage } from './home/emergency/sos.page';
import { tabRoutes } from './home/tabs/tab-routes';
import { termsOfUseGuard } from './identity/legal/terms-of-use.guard';
import { TabBarPage } from './home/tabs/tab-bar.page';
import { LoginPage } from './identity/login/login.page';
import { loginPageGuard } from './identity/public/account.guard';
import { selectEmail } from './identity/public/account-linking.store';
import { loginFasterGuard } from './identity/login-faster/login-faster.guard';
import { OnboardingModule } from './onboarding/onboarding.module';
import { insurerGuard } from './profile/public/insurer.guard';
import { lostSessionGuard } from './root/session/lost-session.guard';
import { NativePreloadingStrategy } from './root/start/native-preloading-strategy';
import { secondWaveGuard } from './root/start/second-wave.guard';

/** What a browser, too, fetches before it is asked for. */
const PRELOAD = { preload: true };

/** Redirects are relative, so that the query survives them. */
export const appRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'onboarding/hello' },
  { path: 'wallet', redirectTo: 'page/dossier' },
  {
    path: 'resources',
    loadChildren: () =>
      import('./prevention/programmes/resources/resources.module').then((m) => m.ResourcesModule),
  },
  {
    path: 'doctor-chat',
    loadChildren: () =>
      import('./telemedicine/doctor-chat/doctor-chat.module').then((m) => m.DoctorChatModule),
  },
  {
    path: 'medical-condition',
    loadChildren: () =>
      import('./knowledge/conditions/medical-condition.module').then((m) => m.MedicalConditionModule),
  },
  {
    path: 'lexikon',
    loadChildren: () => import('./knowledge/remedies/lexikon.module').then((m) => m.LexikonModule),
  },
  { path: 'onboarding', loadChildren: () => OnboardingModule },
  {
    path: 'app-tour',
    loadComponent: () => import('./onboarding/app-tour/app-tour.page').then((m) => m.AppTourPage),
  },
  {
    path: 'prevention',
    loadChildren: () => import('./prevention/screening/prevention.module').then((m) => m.PreventionModule),
  },
  { path: 'navigator', redirectTo: 'assistant' },
  {
    path: 'assistant',
    loadChildren: () => import('./symptomchecker/assistant/assistant.module').then((m) => m.AssistantModule),
  },
  {
    path: 'select-booking-flow',
    canActivate: [insurerGuard],
    loadChildren: () =>
      import('./booking/select-booking-flow/select-booking-flow.module').then(
        (m) => m.SelectBookingFlowModule,
      ),
  },
  {
    path: 'flow-engine',
    data: PRELOAD,
    loadChildren: () => import('./booking/flow-engine/flow-engine.module').then((m) => m.FlowEngineModule),
  },
  {
    path: 'generic-appointment',
    data: PRELOAD,
    loadChildren: () =>
      import('./booking/generic-appointment/generic-appointment.module').then(
        (m) => m.GenericAppointmentModule,
      ),
  },
  { path: 'myguide', redirectTo: 'symptomchecker' },
  {
    path: 'symptomchecker',
    data: PRELOAD,
    loadChildren: () => import('./symptomchecker/symptomchecker.module').then((m) => m.SymptomcheckerModule),
  },
  {
    path: 'medifinder',
    loadChildren: () => import('./knowledge/medifinder/medifinder.module').then((m) => m.MedifinderModule),
  },
  { path: 'callback-appointment', redirectTo: 'telemedicine' },
  {
    path: 'telemedicine',
    data: PRELOAD,
    loadChildren: () => import('./telemedicine/telemedicine.module').then((m) => m.TelemedicineModule),
  },
  // Of other areas, and so above the doctors' own.
  {
    path: 'doctor/appointment',
    data: PRELOAD,
    loadChildren: () =>
      import('./booking/doctor-appointment/doctor-appointment.module').then((m) => m.DoctorAppointmentModule),
  },
  {
    path: 'doctor/appointment-goschedule',
    data: PRELOAD,
    loadChildren: () =>
      import('./booking/doctor-appointment-goschedule/doctor-appointment-goschedule.module').then(
        (m) => m.DoctorAppointmentGoscheduleModule,
      ),
  },
  { path: 'doctor/tessan-time-frame', redirectTo: 'tessan-time-frame' },
  {
    path: 'doctor',
    data: PRELOAD,
    loadChildren: () => import('./doctors/doctor.module').then((m) => m.DoctorModule),
  },
  { path: 'debug', loadChildren: () => import('./analytics/debug/debug.module').then((m) => m.DebugModule) },
  { path: 'flu-vaccination', redirectTo: 'vaccination/start' },
  {
    path: 'vaccination',
    data: PRELOAD,
    loadChildren: () =>
      import('./prevention/vaccination/vaccination.module').then((m) => m.VaccinationModule),
  },
  {
    path: 'dossier/education-detail',
    loadComponent: () => import('./dossier/education/education-info.page').then((m) => m.EducationInfoPage),
  },
  // Where a file that another app shares arrives.
  { path: 'dossier/share', redirectTo: 'page/dossier' },
  { path: 'dossier', redirectTo: 'page/dossier' },
  {
    path: 'blood-donation',
    loadChildren: () =>
      import('./prevention/programmes/blood-donation/blood-donation.module').then(
        (m) => m.BloodDonationModule,
      ),
  },
  {
    path: 'allergies',
    loadChildren: () =>
      import('./prevention/programmes/allergies/allergies.module').then((m) => m.AllergiesModule),
  },
  {
    path: 'my-pharmacies',
    loadChildren: () =>
      import('./pharmacy/my-pharmacies/my-pharmacies.module').then((m) => m.MyPharmaciesModule),
  },
  {
    path: 'prescription',
    loadChildren: () =>
      import('./pharmacy/prescriptions/prescription.module').then((m) => m.PrescriptionModule),
  },
  {
    path: 'appointment-approval',
    loadChildren: () =>
      import('./telemedicine/approvals/appointment-approval.module').then((m) => m.AppointmentApprovalModule),
  },
  {
    path: 'strideo-marketing-campaign',
    loadChildren: () =>
      import('./prevention/programmes/strideo-marketing-campaign/strideo-marketing-campaign.module').then(
        (m) => m.StrideoMarketingCampaignModule,
      ),
  },
  {
    path: 'pharmacy-appointment',
    data: PRELOAD,
    loadChildren: () =>
      import('./pharmacy/appointments/pharmacy-appointment.module').then((m) => m.PharmacyAppointmentModule),
  },
  {
    path: 'chronic-guide',
    loadChildren: () =>
      import('./prevention/chronic-guide/chronic-guide.module').then((m) => m.ChronicGuideModule),
  },
  {
    path: 'vaccination-records',
    loadChildren: () =>
      import('./dossier/vaccination-records/vaccination-records.routes').then(
        (m) => m.vaccinationRecordsRoutes,
      ),
  },
  {
    path: 'medical-message',
    data: PRELOAD,
    loadChildren: () =>
      import('./doctors/medical-message/medical-message.module').then((m) => m.MedicalMessageModule),
  },
  {
    path: 'skin-check',
    loadChildren: () =>
      import('./prevention/programmes/skin-check/skin-check.module').then((m) => m.SkinCheckModule),
  },
  {
    path: 'tessan-time-frame',
    data: PRELOAD,
    loadChildren: () =>
      import('./telemedicine/time-frame/tessan-time-frame.module').then((m) => m.TessanTimeFrameModule),
  },
  {
    path: 'customer-satisfaction-survey',
    loadChildren: () =>
      import('./analytics/survey/customer-satisfaction-survey.module').then(
        (m) => m.CustomerSatisfactionSurveyModule,
      ),
  },
  {
    path: 'page',
    component: TabBarPage,
    children: [
      ...tabRoutes,
      {
        path: 'dossier',
        data: PRELOAD,
        loadComponent: () => import('./dossier/tab/dossier.page').then((m) => m.DossierPage),
      },
    ],
  },
  // Nobody waits for it, however slow the line is.
  { path: 'sos', component: SosPage },
  {
    path: 'auth',
    children: [
      {
        path: 'profile',
        data: PRELOAD,
        loadChildren: () => import('./profile/profile.routes').then((m) => m.profileRoutes),
      },
      { path: 'login', canActivate: [loginPageGuard], component: LoginPage },
      {
        path: 'login-faster',
        canActivate: [loginFasterGuard],
        loadComponent: () =>
          import('./identity/login-faster/login-faster-setup.page').then((m) => m.LoginFasterSetupPage),
      },
      {
        path: 'account-linking',
        // Without a refused login the page has nothing to say.
        canActivate: [loginPageGuard, onlyIf(selectEmail, '/auth/login')],
        loadComponent: () =>
          import('./identity/account-linking/account-linking.page').then((m) => m.AccountLinkingPage),
      },
      {
        path: 'kyc-finished',
        loadComponent: () =>
          import('./identity/identity-check/kyc-finished.component').then((m) => m.KycFinishedComponent),
      },
      {
        path: 'update-phone',
        loadChildren: () =>
          import('./identity/update-phone/update-phone.module').then((m) => m.UpdatePhoneModule),
      },
      { path: '**', redirectTo: 'profile' },
    ],
  },
  { path: 'auth2', redirectTo: 'auth/login' },
  {
    path: 'legal/terms-of-use',
    canActivate: [termsOfUseGuard],
    loadComponent: () =>
      import('./identity/legal/legal-prompt.component').then((m) => m.LegalPromptComponent),
  },
  { path: '**', redirectTo: 'page/home' },
];

@NgModule({
  imports: [
    RouterModule.forRoot(
      [{ path: '', canActivateChild: [lostSessionGuard, secondWaveGuard], children: appRoutes }],
      {
        preloadingStrategy: NativePreloadingStrategy,
        // Who goes back and then stays on a page keeps the way back.
        canceledNavigationResolution: 'computed',
      },
    ),
  ],
  exports: [RouterModule],
})
export class AppRoutingModule {}
