import { type APIRequestContext, type Locator, type Page, test as base } from '@playwright/test';
import type { AccountDetails } from '../local/accounts.ts';
import type { Fault } from '../local/faults.ts';
import type { Message } from '../local/outbox.ts';

export interface Person {
  email: string;
  password: string;
  phone: string;
}

/** The world around the app, shaped for one journey. Each journey brings its own people, since all share one world. */
export class World {
  constructor(
    private readonly request: APIRequestContext,
    readonly url: string,
  ) {}

  /** Somebody like one of the cases in local/accounts.json, with what differs. */
  async newPerson(wanted = 'insured', differences: AccountDetails = {}): Promise<Person> {
    const answer = await this.request.post(`${this.url}/control/accounts`, {
      data: { case: wanted, ...differences },
    });
    if (!answer.ok()) throw new Error(await answer.text());
    return (await answer.json()) as Person;
  }

  /** The newest SMS or mail to a number or an address. */
  async lastMessage(to: string): Promise<Message> {
    const answer = await this.request.get(`${this.url}/outbox/${encodeURIComponent(to)}`);
    const [message] = (await answer.json()) as Message[];
    if (!message) throw new Error(`Nothing was sent to ${to}`);
    return message;
  }

  /** From now on the backend refuses this person's tokens, and the identity service renews none. */
  async endSessions({ email }: Person): Promise<void> {
    await this.request.delete(`${this.url}/control/sessions/${email}`);
  }

  /** Lets requests of one person fail. For guests, Playwright's own `page.route` does the same. */
  async fail({ email }: Person, fault: Fault): Promise<void> {
    await this.request.post(`${this.url}/control/faults`, { data: { ...fault, email } });
  }
}

const PAGE = '.ion-page:not(.ion-page-hidden)';

/** The page that people see: those that were left stay below it. */
export const shown = (page: Page): Locator => page.locator(`ion-router-outlet > ${PAGE}`).last();

/** To the app, which lay in the background for ten seconds: what has just been loaded would do. */
export const comeBack = (page: Page): Promise<unknown> =>
  page.evaluate(() => {
    const now = Date.now.bind(Date);
    Date.now = () => now() + 10_000;
    document.dispatchEvent(new Event('visibilitychange'));
  });

/**
 * From now on, until the page is loaded anew, windows and file choosers open as in Safari: only while a tap or a key
 * is handled. An answer, an `import()` or an animation's end in between comes too late. Chromium waits for seconds.
 */
export const behaveAsSafari = (page: Page): Promise<void> =>
  page.evaluate(() => {
    let isTapped = false;
    const allow = () => {
      isTapped = true;
      setTimeout(() => (isTapped = false));
    };
    for (const kind of ['click', 'keydown'])
      window.addEventListener(kind, (event) => event.isTrusted && allow(), { capture: true });
    const open = window.open.bind(window);
    window.open = (url, target, features) =>
      isTapped || target === '_self' ? open(url, target, features) : null;
    HTMLInputElement.prototype.click = function () {
      if (isTapped || this.type !== 'file') HTMLElement.prototype.click.call(this);
    };
  });

/** Tells whether an element can be tapped in the moment when it comes: then the second of two quick taps meets it. */
export const styleAtFirst = (page: Page, selector: string, property: 'pointerEvents' | 'visibility') =>
  page.evaluate(
    ([selector, property]) =>
      new Promise<string>((resolve) => {
        new MutationObserver((_, observer) => {
          const element = document.querySelector(selector);
          if (!element) return;
          observer.disconnect();
          resolve(getComputedStyle(element)[property]);
        }).observe(document.body, { attributes: true, childList: true, subtree: true });
      }),
    [selector, property] as const,
  );

export const test = base.extend<{ world: World }>({
  page: async ({ page }, use) => {
    // While one page leaves for another, both show. Whatever a journey looks for or taps waits until one is left.
    const both = page.locator(`ion-router-outlet > ${PAGE} ~ ${PAGE}`).filter({ visible: true });
    const untilOneIsLeft = () =>
      both
        .first()
        .waitFor({ state: 'hidden', timeout: 3000 })
        .catch(() => undefined);
    await page.addLocatorHandler(both.first(), untilOneIsLeft, { noWaitAfter: true });
    await use(page);
  },
  world: async ({ request, baseURL }, use) => {
    await use(new World(request, `http://127.0.0.1:${Number(new URL(baseURL ?? '').port) + 1}`));
  },
});

/** Fills in the identity service's login page, which the app opens in a window of its own. */
export async function logIn(loginPage: Page, { email, password }: Omit<Person, 'phone'>): Promise<void> {
  await loginPage.locator('[name=email]').fill(email);
  await loginPage.locator('[name=password]').fill(password);
  await loginPage.locator('button.primary').click();
}

/** Taps what opens the identity service's page, which a browser shows in a window of its own. */
export async function openLoginPage(page: Page, button = 'Anmelden'): Promise<Page> {
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: button }).click();
  return opened;
}

/** As if the user had just said how good a service was: the app then leaves them alone for two weeks. */
async function askNoFeedback(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const key = 'CapacitorStorage.csat-feedback-log';
    const log = { Assistant: { timestamp: Date.now(), displayed: true } };
    if (window === top) localStorage.setItem(key, localStorage.getItem(key) ?? JSON.stringify(log));
  });
}

/** Opens the app and logs in. */
export async function comeIn(page: Page, person: Person, button?: string): Promise<void> {
  await askNoFeedback(page);
  await page.goto('/auth/login');
  await logIn(await openLoginPage(page, button), person);
}
