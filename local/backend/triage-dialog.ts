import { readFileSync } from 'node:fs';
import type { Language } from '../../src/app/core/texts/language.ts';
import { ChatCategory, SymptomStatus } from '../../src/app/symptomchecker/public/chat-item.ts';
import type { Question, QuestionBlock, StageBlocks } from '../../src/app/symptomchecker/public/step-reply.ts';
import { type Text, say } from '../texts.ts';
import { chapters, symptoms } from './symptoms.ts';

interface Answer {
  code: string;
  text: Text;
  /** Makes the result more urgent. */
  isWorrying?: boolean;
}
interface TriageQuestion {
  text: Text;
  /** What a worrying answer says, for the explanation of the result. */
  reason?: Text;
  /** "Yes", which is worrying, and "no" where there are none. */
  answers?: Answer[];
}

const questions = JSON.parse(
  readFileSync(new URL('triage-questions.json', import.meta.url), 'utf8'),
) as Record<string, TriageQuestion>;

const YES_OR_NO: Answer[] = [
  { code: 'yes', text: { de: 'Ja', fr: 'Oui', it: 'Sì', en: 'Yes' }, isWorrying: true },
  { code: 'no', text: { de: 'Nein', fr: 'Non', it: 'No', en: 'No' } },
];

/** With a baby nobody waits. */
const IS_BABY: Text = {
  de: 'Das Kind ist noch kein Jahr alt.',
  fr: 'L’enfant a moins d’un an.',
  it: 'Il bambino ha meno di un anno.',
  en: 'The child is less than a year old.',
};

/** A question about a symptom is called "cough.breathing", every other one by its key alone. */
const questionBy = (code: string) => questions[code.split('.').at(-1) ?? ''];
const answersTo = (code: string) => questionBy(code)?.answers ?? YES_OR_NO;
const questionsAbout = (symptom: string) =>
  symptoms[symptom]?.questions.map((question) => `${symptom}.${question}`) ?? [];

/** What the triage knows of one patient so far, and what it still has to ask. */
export class TriageDialog {
  private readonly answers = new Map<string, string>();
  private readonly otherSymptoms = new Set<string>();
  private readonly stages: Partial<Record<ChatCategory, string[]>>;
  private mainSymptom = '';

  constructor(
    readonly language: Language,
    canBePregnant: boolean,
    private readonly isBaby = false,
  ) {
    this.stages = {
      [ChatCategory.StartAsessment]: canBePregnant ? ['pregnancy'] : [],
      [ChatCategory.GeneralQuestions]: ['emergency', 'condition'],
      [ChatCategory.SharedQuestions]: ['duration', 'severity'],
    };
  }

  get symptom() {
    return symptoms[this.mainSymptom];
  }

  get isEmergency(): boolean {
    return this.answers.get('emergency') === 'emergency';
  }

  /** Such as "doctor.today". */
  get outcome(): string | undefined {
    if (this.isEmergency) return 'ambulance.emergency';
    return this.symptom?.outcomes[this.reasons.length > 0 ? 1 : 0];
  }

  /** Why the result is more urgent than usual. Answers about symptoms that were unticked since don't count. */
  get reasons(): Text[] {
    const open = [this.mainSymptom, ...this.otherSymptoms].flatMap(questionsAbout);
    const asked = [...Object.values(this.stages).flat(), ...open];
    const worrying = asked
      .filter((code) => answersTo(code).find((answer) => answer.code === this.answers.get(code))?.isWorrying)
      .flatMap((code) => questionBy(code)?.reason ?? []);
    return this.isBaby ? [IS_BABY, ...worrying] : worrying;
  }

  stage(stage: ChatCategory): Partial<StageBlocks> {
    return { [stage]: this.block(this.stages[stage] ?? []) };
  }

  /** The next symptom with open questions, if any. */
  nextSymptom(): Partial<StageBlocks> {
    const next = [this.mainSymptom, ...this.otherSymptoms].find((symptom) =>
      questionsAbout(symptom).some((code) => !this.answers.has(code)),
    );
    return next ? this.aboutSymptom(next) : {};
  }

  /** Gives what is left of the stage that the question belongs to. null withdraws the answer. */
  answer(questionCode: string, answerCode: string | null): Partial<StageBlocks> | undefined {
    const [symptom = ''] = questionCode.split('.');
    const stage = Object.values(ChatCategory).find((each) => this.stages[each]?.includes(questionCode));
    if (!stage && !questionsAbout(symptom).includes(questionCode)) return undefined;
    if (answerCode === null) this.answers.delete(questionCode);
    else if (answersTo(questionCode).some(({ code }) => code === answerCode))
      this.answers.set(questionCode, answerCode);
    else return undefined;
    return stage ? this.stage(stage) : this.aboutSymptom(symptom);
  }

  chapterTree(): Partial<StageBlocks> {
    const toSymptom = (code: string) => ({
      code,
      name: this.say(symptoms[code]?.name),
      synonyms: symptoms[code]?.synonyms[this.language] ?? [],
    });
    return {
      ChapterTree: {
        chapters: chapters.map((codes) => ({ subChapters: [{ symptoms: codes.map(toSymptom) }] })),
      },
    };
  }

  /** What hung on another symptom is forgotten. */
  chooseMainSymptom(code: string): boolean {
    const symptom = symptoms[code];
    if (!symptom) return false;
    if (code === this.mainSymptom) return true;
    this.mainSymptom = code;
    this.otherSymptoms.clear();
    symptom.assumed?.forEach((each) => this.otherSymptoms.add(each));
    for (const question of this.answers.keys()) if (question.includes('.')) this.answers.delete(question);
    return true;
  }

  relatedSymptoms(): Partial<StageBlocks> {
    const related = this.symptom?.related ?? [];
    return {
      RelatedSymptomList: {
        symptoms: related.map((code) => ({
          code,
          name: this.say(symptoms[code]?.name),
          state: this.otherSymptoms.has(code) ? SymptomStatus.HAVE_SYMPTOM : SymptomStatus.NONE,
        })),
      },
    };
  }

  tick(code: string, hasSymptom: boolean): boolean {
    if (!this.symptom?.related.includes(code)) return false;
    if (hasSymptom) this.otherSymptoms.add(code);
    else this.otherSymptoms.delete(code);
    return true;
  }

  private aboutSymptom(symptom: string): Partial<StageBlocks> {
    const symptomName = this.say(symptoms[symptom]?.name);
    return { Symptom: { questionsData: this.block(questionsAbout(symptom), symptomName) } };
  }

  private block(codes: readonly string[], symptomName?: string): QuestionBlock {
    const open = codes.filter((code) => !this.answers.has(code));
    const [code] = open;
    return {
      countAnswered: codes.length - open.length,
      countTotal: codes.length,
      nextQuestion: code ? this.question(code, symptomName) : null,
    };
  }

  private question(code: string, symptomName?: string): Question {
    const answers = answersTo(code).map((answer) => ({ code: answer.code, text: this.say(answer.text) }));
    return { code, text: this.say(questionBy(code)?.text), answers, symptomName };
  }

  private say(text: Text | undefined): string {
    return text ? say(text, this.language) : '';
  }
}
