/** What its form refuses, or a tick without which nothing goes on. */
const MISSING = '.ng-invalid:not(form), [type=checkbox]:invalid';
/** A question that belongs to no form, and what it has once it is answered. */
const QUESTION = 'vylo-radio-group, vylo-option-selector';
const ANSWER = ':checked, [aria-pressed=true]';

/** Shows what a grey button waits for: on a small phone, or in large letters, it may lie out of sight. */
export function leadToMissing(button: HTMLElement): void {
  const find = (parts: string, without: string) =>
    [...(button.closest('.ion-page')?.querySelectorAll(parts) ?? [])].find(
      (part) => !part.querySelector(without),
    );
  // A group of fields is refused together with the field in it.
  const missing = find(MISSING, MISSING) ?? find(QUESTION, ANSWER);
  if (!missing) return;
  const isMotionUnwanted = matchMedia('(prefers-reduced-motion: reduce)').matches;
  missing.scrollIntoView({ behavior: isMotionUnwanted ? 'auto' : 'smooth', block: 'center' });
  const field = missing.matches('input')
    ? missing
    : (missing.querySelector('input, textarea') ?? missing.querySelector('button'));
  // After a tap, browsers show the focus of a tick only when asked to.
  const options = { preventScroll: true, focusVisible: true };
  if (field instanceof HTMLElement) field.focus(options);
}
