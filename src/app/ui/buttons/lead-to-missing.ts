/** A field that its form refuses, or a tick without which nothing goes on. */
const MISSING = '.ng-invalid:not(form, :has(.ng-invalid)), [type=checkbox]:invalid';

/** Shows what a grey button waits for: on a small phone, or in large letters, it may lie out of sight. */
export function leadToMissing(button: HTMLElement): void {
  const missing = button.closest('.ion-page')?.querySelector(MISSING);
  if (!missing) return;
  const isMotionUnwanted = matchMedia('(prefers-reduced-motion: reduce)').matches;
  missing.scrollIntoView({ behavior: isMotionUnwanted ? 'auto' : 'smooth', block: 'center' });
  const field = missing.matches('input')
    ? missing
    : (missing.querySelector('input, textarea') ?? missing.querySelector('button'));
  if (field instanceof HTMLElement) field.focus({ preventScroll: true });
}
