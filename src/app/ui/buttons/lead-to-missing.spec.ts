import { leadToMissing } from './lead-to-missing';

const tick = (id: string) => `<input id="${id}" type="checkbox" aria-required="true" />`;
const question = (id: string) => `<div role="group"><button id="${id}" aria-pressed="false"></button></div>`;
const optional = (field: string) => `<div class="ng-valid">${field}</div>`;
const refused = (id: string) =>
  `<form class="ng-invalid"><p class="ng-invalid"><input id="${id}" /></p></form>`;

it.each([
  ['a question above a tick', question('first') + tick('next')],
  ['a tick above a question', tick('first') + question('next')],
  ['a tick below a question that its form accepts', optional(question('next')) + tick('first')],
  ['a refused field above a tick', refused('first') + tick('next')],
  ['a refused field, not a question that its form accepts', question('next') + refused('first')],
  [
    'the first field of a search, which waits for any',
    optional(question('first')) + optional(question('next')),
  ],
])('a grey button leads to %s', (_, content) => {
  document.body.innerHTML = `<main class="ion-page">${content}<button id="grey"></button></main>`;
  Element.prototype.scrollIntoView = vi.fn();
  leadToMissing(document.querySelector('#grey') as HTMLElement);
  expect(document.activeElement?.id).toBe('first');
});
