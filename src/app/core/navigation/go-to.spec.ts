import { goTo } from './go-to';

it('who listens goes on from a heading: the focus is there, and the caret at none of its words', () => {
  document.body.innerHTML = '<h1>Haben Sie Diabetes?</h1>';
  const heading = document.querySelector('h1') as HTMLElement;
  goTo(heading);
  expect(document.activeElement).toBe(heading);
  const place = getSelection()?.anchorNode;
  expect(place).toBe(heading.firstChild);
  expect([place?.textContent, heading.textContent]).toEqual(['', 'Haben Sie Diabetes?']);
});
