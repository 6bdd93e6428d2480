/** What its form refuses, or a tick without which nothing goes on. */
const MISSING = '.ng-invalid:not(form), [type=checkbox]:invalid';

/** Shows what a grey button waits for: on a small phone, or in large letters, it may lie out of sight. */
export function leadToMissing(button: HTMLElement): void {
  const page = button.closest('.ion-page');
  // A group of fields is refused together with the field in it.
  const missing = [...(page?.querySelectorAll(MISSING) ?? [])].find((part) => !part.querySelector(MISSING));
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
