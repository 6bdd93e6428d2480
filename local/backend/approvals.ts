import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import type {
  AppointmentApproval,
  ApprovalCreateRequest,
} from '../../src/app/telemedicine/public/appointment-approval.ts';
import { getApprovalEndDate, isExtendable } from '../../src/app/telemedicine/public/approval-period.ts';
import { toSearchCode } from '../../src/app/telemedicine/public/approval-speciality.ts';
import { hasTimeFrames } from '../../src/app/profile/public/insurance-product-rules.ts';
import type { TimeFrameRequest } from '../../src/app/telemedicine/public/time-frame.ts';
import { addDays } from 'date-fns';
import { fromNow } from '../from-now.ts';
import { keptFor } from '../kept.ts';
import { PROVIDERS } from './providers.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { assessments } from './symptomchecker.ts';

/** What a sample says of an approval; days in the words of `fromNow`. */
export type ApprovalSample = Pick<AppointmentApproval, 'startDate' | 'endDate' | 'zsr'> &
  Partial<AppointmentApproval>;

const toApproval = (known: ApprovalSample): AppointmentApproval => ({
  id: randomUUID(),
  emergency: false,
  referral: false,
  extension: false,
  specialityId: toSearchCode(known.zsr),
  ...known,
});

const approvalsOf = keptFor(({ approvals, profile }) => fromNow(approvals, profile.language).map(toApproval));

/** In which time frames Kuravo lets a person be treated, and what the person reports. */
export function appointmentApprovals(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/list', (context) => {
    const approvals = approvalsOf(context.get('account'));
    return context.json({ appointmentApprovals: approvals.length > 0 ? approvals : null });
  });
  app.post('/', async (context) => {
    const { startDateTime, ...report } = await context.req.json<ApprovalCreateRequest>();
    if (!report.zsr || Number.isNaN(Date.parse(startDateTime))) return refuse(context, 400, 'INVALID_REPORT');
    const startDate = startDateTime.slice(0, 10);
    const endDate = getApprovalEndDate(startDate, report.emergency ? 'emergency' : 'referral');
    const approval = toApproval({ ...report, startDate, endDate });
    approvalsOf(context.get('account')).push(approval);
    return context.json(approval, 201);
  });
  app.put('/:id', (context) => {
    const approval = approvalsOf(context.get('account')).find(({ id }) => id === context.req.param('id'));
    if (!approval) return refuse(context, 404, 'UNKNOWN_APPROVAL');
    if (!isExtendable(approval)) return refuse(context, 409, 'NOT_EXTENDABLE');
    approval.endDate = getApprovalEndDate(approval.endDate, 'extension');
    approval.extension = true;
    return context.json(approval);
  });
  return app;
}

/** Days in which a treatment counts as announced. */
const TIME_FRAME = 30;

/** What Tessan hears about who treats a person after a symptom check. */
export function timeFrames(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/', async (context) => {
    const request = await context.req.json<TimeFrameRequest>();
    const assessment = assessments.find(context.get('account'), request.assessmentId);
    if (!assessment) return refuse(context, 404, 'UNKNOWN_ASSESSMENT');
    if (assessment.extensions?.timeFrameStatus !== 'eligible') return refuse(context, 409, 'NOT_ELIGIBLE');
    // An emergency before the change of insurer still counts.
    if (request.type === 'REFERRAL' && !hasTimeFrames(context.get('account').profile.basicInsurance))
      return refuse(context, 409, 'NOT_INSURED');
    const doctor = request.type === 'REFERRAL' && PROVIDERS.find(({ id }) => id === request.doctorId);
    if (request.type === 'REFERRAL' && !doctor) return refuse(context, 400, 'UNKNOWN_DOCTOR');
    const doctorName = doctor ? (doctor.practitioner?.name ?? doctor.organization.name) : undefined;
    assessment.extensions = { timeFrameStatus: 'booked', timeFrame: { doctorName } };
    const openUntil = addDays(new Date(), TIME_FRAME).toISOString();
    return context.json({ openUntil }, 201);
  });
  return app;
}
