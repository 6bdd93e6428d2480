import { inject } from '@angular/core';
import { Router } from '@angular/router';

const partsOf = (url: string): string[] =>
  url
    .replace(/[?#].*/, '')
    .split('/')
    .filter(Boolean)
    .map(decodeURIComponent);

/**
 * Tells whether the user looks at a page, or is on the way there: some answers come when they are long elsewhere, and
 * some before the page that waits for them. The page is named by the beginning of its address and, where several are
 * alike, by what else stands there, such as an id.
 */
export function injectIsShown(): (start: string, ...others: string[]) => boolean {
  const router = inject(Router);
  return (start, ...others) => {
    const shown = partsOf(router.currentNavigation()?.extractedUrl.toString() ?? router.url);
    return (
      partsOf(start).every((part, index) => part === shown[index]) &&
      others.every((part) => shown.includes(part))
    );
  };
}
