/*
 * Puts the whole backend together as one Hono app: two middlewares first, then a router for each
 * path prefix. A request passes `keepOutOfBrowsers`, then `sign`, then the routers in the order
 * they are mounted, and its answer travels back the same way. Middleware covers just the routes
 * registered after it, so both `use` calls have to stay above the first `route`. Handlers such as
 * those for bookings and doctors read `account` from the context that the routers share through
 * the type `Signed`.
 */
import { Hono, type MiddlewareHandler } from 'hono';
import { appointmentApprovals, timeFrames } from './approvals.ts';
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
import { galenicare } from './pharmacy-appointments.ts';
import { prescriptions } from './prescriptions.ts';
import { savedPreventionAssessments } from './prevention.ts';
import { assessmentPdf, savedAssessments } from './symptomchecker.ts';
import { type Signed, sign } from './signed.ts';
import { strideo } from './strideo.ts';
import { telemedicine } from './telemedicine.ts';
import { triage } from './triage.ts';

/** Whoever uses a shared computer next finds what a browser keeps. */
const keepOutOfBrowsers: MiddlewareHandler = async (context, next) => {
  // The header goes on after `next`, when the answer exists, so refusals get it as well as data.
  await next();
  context.header('cache-control', 'no-store');
};

/** The backend: one file for each area of the app. */
export function backend(): Hono<Signed> {
  const app = new Hono<Signed>();
  // Being outermost, this also covers an answer that `sign` gives without calling a router.
  app.use(keepOutOfBrowsers);
  app.use(sign);
  // The two longer profile paths stand before `/profile`, because Hono tries matching handlers in
  // the order of registration.
  app.route('/profile/basic-insurance', onboarding());
  app.route('/profile/remedies/favorites', remedyBookmarks());
  app.route('/profile', identity());
  app.route('/content', home());
  app.route('/content', dossier());
  app.route('/content', navigator());
  app.route('/lexicon', knowledge());
  app.route('/lexicon', medicaments());
  app.route('/healthprovider', doctors());
  app.route('/healthprovider/appointment-approvals', appointmentApprovals());
  app.route('/healthprovider/timeframes', timeFrames());
  app.route('/healthprovider/medicosearch', medicosearch());
  app.route('/healthprovider/goschedule', goschedule());
  app.route('/healthprovider/pharmacies', pharmacies());
  app.route('/healthprovider/galenicare', galenicare());
  app.route('/appointment/appointments', genericBookings());
  app.route('/flowengine', flowEngine());
  // Mounted at the root because its two paths begin with different areas, `/symptomchecker` and
  // `/medicalstorage`.
  app.route('/', documentSharing());
  app.route('/medicalmessage', medicalMessages());
  app.route('/telemedicine', telemedicine());
  app.route('/symptomchecker', triage());
  app.route('/symptomchecker', assessmentPdf());
  app.route('/medicalstorage/documents', documents());
  app.route('/medicalstorage/prescriptions', prescriptions());
  app.route('/medicalstorage/assessments', savedAssessments());
  app.route('/medicalstorage/prevention-assessments', savedPreventionAssessments());
  app.route('/strideo', strideo());
  return app;
}
