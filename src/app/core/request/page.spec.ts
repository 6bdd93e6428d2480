import { type Page, isLastPage } from './page';

it.each<[Page | undefined, boolean]>([
  [{ number: 0, size: 20, totalElements: 21 }, false],
  [{ number: 1, size: 20, totalElements: 21 }, true],
  [{ number: 0, size: 20, totalElements: 20 }, true],
  [{ number: 0, size: 20, totalElements: 0 }, true],
  [{ number: 0, totalElements: 26 }, false],
  [{ number: 1, totalElements: 50 }, true],
  [undefined, true],
])('tells of %o whether it is the last page', (page, isLast) => {
  expect(isLastPage(page)).toBe(isLast);
});
