import { TestBed } from '@angular/core/testing';
import { Browser } from '@capacitor/browser';
import { InAppBrowserService, NOTHING_OPEN } from './in-app-browser.service';

describe('in-app browser in a browser', () => {
  const finished = vi.fn();

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('tells every caller when the page was closed', () => {
    const page = { closed: false, opener: window };
    vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window);
    const browser = TestBed.inject(InAppBrowserService);

    browser.open('https://vylo.example/a').subscribe(finished);
    browser.open('https://vylo.example/b').subscribe(finished);
    vi.advanceTimersByTime(12_000);
    expect(finished).not.toHaveBeenCalled();

    page.closed = true;
    vi.advanceTimersByTime(500);
    expect(finished.mock.calls).toEqual([[{ duration: 13 }], [{ duration: 13 }]]);
    expect(page.opener).toBeNull();
  });

  it('shows the page in place of the app when the browser blocks the window', () => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    TestBed.inject(InAppBrowserService).open('https://vylo.example').subscribe(finished);
    expect(open).toHaveBeenLastCalledWith('https://vylo.example', '_self');
    expect(finished).not.toHaveBeenCalled();
    window.dispatchEvent(new Event('pageshow'));
    expect(finished).toHaveBeenCalledOnce();
  });

  it('refuses addresses that are no web pages before anything opens', () => {
    const open = vi.spyOn(window, 'open');
    const browser = TestBed.inject(InAppBrowserService);
    expect(() => browser.open('mailto:help@vylo.example')).toThrow('Invalid URL: mailto:help@vylo.example');
    expect(open).not.toHaveBeenCalled();
  });
});

it('the plugin says by a text that we know when nothing is open', async () => {
  await expect(Browser.close()).rejects.toBe(NOTHING_OPEN);
});
