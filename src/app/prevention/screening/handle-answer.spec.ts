import type { UserProfile } from '@vylo/profile/public/user-profile';
import type { PreventionQuestion } from '../public/prevention-question';
import { handleQuestionSkip } from './handle-answer';

it.each(['height', 'weight'] as const)('takes the %s that the profile knows', (what) => {
  const profile: UserProfile = { language: 'de', basicInsurance: null, height: 181, weight: 79 };
  const question = { id: what.toUpperCase() } as PreventionQuestion;
  expect(handleQuestionSkip(question, profile)).toMatchObject([{ [what]: profile[what] }]);
});
