import { readFileSync } from 'node:fs';
import type { Language } from '../../src/app/core/texts/language.ts';
import type { Triage } from '../../src/app/symptomchecker/public/assessment-detail.ts';
import { type Text, say } from '../texts.ts';

export interface Symptom {
  name: Text;
  synonyms: Record<Language, string[]>;
  /** Where to go and how soon: as a rule, and when an answer gives reason to worry. */
  outcomes: [usual: string, serious: string];
  /** Keys of triage-questions.json. */
  questions: string[];
  /** Symptoms that often come with it. */
  related: string[];
  /** Those of them that are taken for granted until somebody says no. */
  assumed?: string[];
  tips: string[];
  /** The likeliest first. */
  causes: string[];
}

const read = (file: string) => JSON.parse(readFileSync(new URL(file, import.meta.url), 'utf8')) as unknown;

export const { chapters, symptoms, tips, causes } = read('triage-symptoms.json') as {
  chapters: string[][];
  symptoms: Record<string, Symptom>;
  tips: Record<string, Text>;
  causes: Record<string, { name: Text; description: Text }>;
};

const LIKELIHOODS = [70, 45, 30, 10];

/** What the triage says beside where to go. */
export function explain(symptom: Symptom, reasons: readonly Text[], language: Language): Triage {
  const in_ = (text: Text | undefined) => (text ? say(text, language) : '');
  return {
    comments: { commentTexts: reasons.map(in_) },
    recommendations: {
      recommendationsSections: [
        { recommendationsTexts: symptom.tips.map((tip) => ({ text: in_(tips[tip]) })) },
      ],
    },
    displayedCodeSystems: [
      {
        articles: symptom.causes.map((cause, index) => ({
          commonName: in_(causes[cause]?.name),
          commonDescription: in_(causes[cause]?.description),
          likelihood: LIKELIHOODS[index] ?? 0,
        })),
      },
    ],
  };
}
