import { readFileSync } from 'node:fs';
import type { Language } from '../../src/app/core/texts/language.ts';
import type { Text } from '../texts.ts';

interface Symptom {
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

/** What the triage knows about. */
export const { chapters, symptoms, tips, causes } = JSON.parse(
  readFileSync(new URL('symptoms.json', import.meta.url), 'utf8'),
) as {
  chapters: string[][];
  symptoms: { knee: Symptom } & Record<string, Symptom>;
  tips: Record<string, Text>;
  causes: Record<string, { name: Text; description: Text }>;
};
