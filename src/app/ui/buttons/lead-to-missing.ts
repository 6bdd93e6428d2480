/** What its form refuses. */
const REFUSED = '.ng-invalid:not(form)';
/** A tick without which nothing goes on. */
const OPEN_TICK = '[type=checkbox][aria-required]:not(:checked)';
/** What takes an answer. */
const FIELD =
  ':is(input:not([type=search]), textarea, [aria-pressed], [aria-haspopup=dialog]):enabled:not([aria-disabled])';
/** Controls that take one answer together, and how an answer shows. */
const GROUP = '[role=group], [role=radiogroup]';
const ANSWER = ':checked, [aria-pressed=true]';

/** What has to be answered where no form refuses anything. What is typed may be left out there. */
const CHOICE = `[aria-pressed], :is(${GROUP}) :is([type=checkbox], [type=radio])`;
/** What its form accepts as it is. Health questions are ticks and radio buttons in forms that know nothing of it. */
const MAY_STAY_OPEN = '.ng-valid:not(form, :has([type=checkbox], [type=radio]))';
const isOpenQuestion = (field: Element): boolean =>
  (field.matches(CHOICE) || field.querySelector('.placeholder') !== null) &&
  !field.closest(GROUP)?.querySelector(ANSWER);

/** Shows what a grey button waits for: on a small phone, or in large letters, it may lie out of sight. */
export function leadToMissing(button: HTMLElement): void {
  const find = (parts: string, isWanted: (part: Element) => boolean) =>
    [...(button.closest('.ion-page')?.querySelectorAll(parts) ?? [])].find(isWanted);
  // A group of fields is refused together with the field in it.
  const refused = find(REFUSED, (part) => !part.querySelector(REFUSED));
  // Where no form refuses anything, a question has no answer yet.
  const isMissing = (one: Element) =>
    refused ? refused.contains(one) : isOpenQuestion(one) && !one.closest(MAY_STAY_OPEN);
  // A search accepts each of its fields as it is, and waits for any of them.
  const field = find(FIELD, (one) => one.matches(OPEN_TICK) || isMissing(one)) ?? find(FIELD, isOpenQuestion);
  if (!(field instanceof HTMLElement)) return;
  const isMotionUnwanted = matchMedia('(prefers-reduced-motion: reduce)').matches;
  field.scrollIntoView({ behavior: isMotionUnwanted ? 'auto' : 'smooth', block: 'center' });
  // After a tap, browsers show the focus of a tick only when asked to.
  const options = { preventScroll: true, focusVisible: true };
  field.focus(options);
}
