import { randomUUID } from 'node:crypto';
import { differenceInYears } from 'date-fns';
import { type Context, Hono } from 'hono';
import type { AssessmentDetail } from '../../src/app/symptomchecker/public/assessment-detail.ts';
import { ChatCategory } from '../../src/app/symptomchecker/public/chat-item.ts';
import type { StageBlocks, StepReply } from '../../src/app/symptomchecker/public/step-reply.ts';
import type {
  EvaluationRequest,
  StartParameters,
} from '../../src/app/symptomchecker/public/symptomchecker.service.ts';
import type { Account } from '../accounts.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { saveAssessment } from './symptomchecker.ts';
import { say } from '../texts.ts';
import { TriageDialog } from './triage-dialog.ts';

interface InDialog {
  Variables: Signed['Variables'] & { dialog: TriageDialog };
}

const dialogs = new Map<string, { account: Account; dialog: TriageDialog }>();

/** Asks about symptoms, one question after another, and says in the end what to do. */
export function triage(): Hono<InDialog> {
  const app = new Hono<InDialog>();

  app.post('/startAssessment', async (context) => {
    const { sex, birthdate, language } = await context.req.json<StartParameters>();
    if (!birthdate) return refuse(context, 400, 'BIRTHDATE_MISSING');
    const age = differenceInYears(new Date(), birthdate);
    const dialog = new TriageDialog(language, sex === 'female' && age >= 15 && age <= 50, age < 1);
    const sessionId = randomUUID();
    dialogs.set(sessionId, { account: context.get('account'), dialog });
    return context.json({ sessionId, data: dialog.stage(ChatCategory.StartAsessment) } satisfies StepReply);
  });

  app.post('/*', async (context, next) => {
    const known = dialogs.get(context.req.header('ApiSessionId') ?? '');
    if (known?.account !== context.get('account')) return refuse(context, 409, 'UNKNOWN_SESSION');
    context.set('dialog', known.dialog);
    return next();
  });

  app.post('/provideAnswer', async (context) => {
    const { questionCode, answerCode } = await context.req.json<Record<string, string>>();
    const data = context.get('dialog').answer(questionCode ?? '', answerCode ?? null);
    return data ? step(context, data) : refuse(context, 400, 'UNKNOWN_ANSWER');
  });
  app.post('/generalQuestions', (context) =>
    step(context, context.get('dialog').stage(ChatCategory.GeneralQuestions)),
  );
  app.post('/sharedQuestions', (context) =>
    step(context, context.get('dialog').stage(ChatCategory.SharedQuestions)),
  );
  app.post('/chapterTree', (context) => step(context, context.get('dialog').chapterTree()));
  app.post('/relatedSymptomList', (context) => step(context, context.get('dialog').relatedSymptoms()));
  app.post('/specificQuestions', (context) => step(context, context.get('dialog').nextSymptom()));

  const onSymptom = (path: string, change: (dialog: TriageDialog, code: string) => boolean) =>
    app.post(path, async (context) => {
      const { symptomCode = '' } = await context.req.json<{ symptomCode?: string }>();
      return change(context.get('dialog'), symptomCode)
        ? context.body(null, 204)
        : refuse(context, 400, 'UNKNOWN_SYMPTOM');
    });
  onSymptom('/chooseMainSymptom', (dialog, code) => dialog.chooseMainSymptom(code));
  onSymptom('/selectSymptom', (dialog, code) => dialog.tick(code, true));
  onSymptom('/deselectSymptom', (dialog, code) => dialog.tick(code, false));
  app.post('/noOtherSymptoms', (context) => context.body(null, 204));

  app.post('/evaluateAssessment', async (context) => {
    const request = await context.req.json<EvaluationRequest>();
    const detail = evaluate(context.get('account'), context.get('dialog'), request);
    return detail ? context.json(detail) : refuse(context, 400, 'SYMPTOM_MISSING');
  });
  return app;
}

const step = (context: Context<InDialog>, data: Partial<StageBlocks>) => {
  const assessment = context.get('dialog').isEmergency ? { urgentData: { call: '144' } } : {};
  return context.json({ assessment, data } satisfies StepReply);
};

/** The dossier keeps the result. */
function evaluate(
  account: Account,
  { language, outcome, reasons, symptom }: TriageDialog,
  { forOther, patientName, gender, birthDate }: EvaluationRequest,
): AssessmentDetail | undefined {
  if (!outcome) return undefined;
  const symptomName = symptom ? say(symptom.name, language) : '';
  const known = { symptomName, forOther, patientName, gender, birthDate, decisionCode: outcome };
  return saveAssessment(account, known, reasons, language);
}
