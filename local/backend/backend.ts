import { Hono } from 'hono';
import { genericBookings, goschedule, medicosearch } from './booking.ts';
import { doctors, documentSharing } from './doctors.ts';
import { documents } from './documents.ts';
import { dossier } from './dossier.ts';
import { flowEngine } from './flow-engine.ts';
import { home } from './home.ts';
import { identity } from './identity.ts';
import { knowledge, remedyBookmarks } from './knowledge.ts';
import { medicaments } from './medicaments.ts';
import { medicalMessages } from './medical-messages.ts';
import { navigator } from './navigator.ts';
import { onboarding } from './onboarding.ts';
import { pharmacies } from './pharmacies.ts';
import { savedPreventionAssessments } from './prevention.ts';
import { assessmentPdf, savedAssessments } from './symptomchecker.ts';
import { type Signed, sign } from './signed.ts';
import { strideo } from './strideo.ts';
import { triage } from './triage.ts';

/** The backend: one file for each area of the app. */
export function backend(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.use(sign);
  app.route('/profile/basic-insurance', onboarding());
  app.route('/profile/remedies/favorites', remedyBookmarks());
  app.route('/profile', identity());
  app.route('/content', home());
  app.route('/content', dossier());
  app.route('/content', navigator());
  app.route('/lexicon', knowledge());
  app.route('/lexicon', medicaments());
  app.route('/healthprovider', doctors());
  app.route('/healthprovider/medicosearch', medicosearch());
  app.route('/healthprovider/goschedule', goschedule());
  app.route('/healthprovider/pharmacies', pharmacies());
  app.route('/appointment/appointments', genericBookings());
  app.route('/flowengine', flowEngine());
  app.route('/', documentSharing());
  app.route('/medicalmessage', medicalMessages());
  app.route('/symptomchecker', triage());
  app.route('/symptomchecker', assessmentPdf());
  app.route('/medicalstorage/documents', documents());
  app.route('/medicalstorage/assessments', savedAssessments());
  app.route('/medicalstorage/prevention-assessments', savedPreventionAssessments());
  app.route('/strideo', strideo());
  return app;
}
