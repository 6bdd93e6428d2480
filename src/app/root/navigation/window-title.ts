import { DestroyRef, inject } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { environment } from '@vylo/core/settings/environment';
import { headingOf } from './headings';
import { injectWindowName } from './window-name';

const APP = environment.name === 'production' ? 'Vylo' : `Vylo App [${environment.name}]`;

/** For each page that comes into sight: the title of the window names it, or its service, for as long as it shows. */
export function injectWindowTitle(): (page: HTMLElement, heading: HTMLElement | undefined) => void {
  const title = inject(Title);
  const windowName = injectWindowName();
  let shown: { page: HTMLElement; heading: HTMLElement | undefined } | undefined;
  let name: string | undefined;

  const nameWindow = () => {
    if (!shown) return;
    // What came of a request has a heading of its own.
    if (!shown.heading?.isConnected) shown.heading = headingOf(shown.page);
    const newName = windowName(shown.heading?.textContent.trim());
    // Most of what changes on a page is something else.
    if (newName === name) return;
    name = newName;
    title.setTitle(name ? `${name} · ${APP}` : APP);
  };
  /** A heading may say first that its page is loading, and then follows the language. */
  const changes = new MutationObserver(nameWindow);
  inject(DestroyRef).onDestroy(() => changes.disconnect());

  return (page, heading) => {
    shown = { page, heading };
    nameWindow();
    changes.disconnect();
    changes.observe(page, { characterData: true, childList: true, subtree: true });
  };
}
