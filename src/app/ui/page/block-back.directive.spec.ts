import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, provideRouter } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { pressBack } from '../../../testing/back-button';
import { setUpApp } from '../../../testing/app';
import { BlockBackDirective } from './block-back.directive';

const isSending = signal(false);
const asksFirst = signal(false);
const letsSwipe = signal(false);
const steppedBack = vi.fn();

@Component({
  imports: [BlockBackDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<p [asksFirst]="asksFirst()" [letsSwipe]="letsSwipe()" [vyloBlockBack]="isSending()">form</p>`,
})
class FormPage {
  protected readonly asksFirst = asksFirst;
  protected readonly isSending = isSending;
  protected readonly letsSwipe = letsSwipe;
}

@Component({
  imports: [BlockBackDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<p vyloBlockBack (backPress)="steppedBack()">{{ route.snapshot.url }}</p>`,
})
class SentPage {
  protected readonly route = inject(ActivatedRoute);
  protected readonly steppedBack = steppedBack;
}

@Component({
  imports: [IonRouterOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ion-router-outlet />`,
})
class AppComponent {}

describe('way back', () => {
  const leave = vi.fn();
  let outlet: HTMLElement & { swipeHandler?: object };
  let go: (path: string, direction?: 'Forward' | 'Back') => Promise<void>;

  beforeEach(async () => {
    const routes = [
      { path: 'form', component: FormPage },
      { path: 'sent', component: SentPage },
      { path: 'also-sent', component: SentPage },
    ];
    setUpApp([provideRouter(routes)]);
    asksFirst.set(false);
    letsSwipe.set(false);
    leave.mockClear();
    TestBed.inject(Platform).backButton.subscribeWithPriority(1, leave);
    const fixture = TestBed.createComponent(AppComponent);
    outlet = (fixture.nativeElement as HTMLElement).querySelector('ion-router-outlet') as typeof outlet;
    go = async (path, direction = 'Forward') => {
      await TestBed.inject(NavController)[`navigate${direction}`](path);
      await vi.waitFor(() => {
        const shown = [...outlet.querySelectorAll(':scope > .ion-page:not(.ion-page-hidden)')];
        expect(shown.map((page) => page.textContent)).toEqual([path]);
      });
    };
    await go('form');
    await vi.waitFor(() => expect(outlet.swipeHandler).toBeDefined());
  });

  const isFree = (): boolean => {
    leave.mockClear();
    pressBack();
    const isButtonFree = leave.mock.calls.length > 0;
    expect(outlet.swipeHandler !== undefined).toBe(isButtonFree);
    return isButtonFree;
  };

  it('is closed while a page that cannot be undone shows, also when such a page follows another', async () => {
    expect(isFree()).toBe(true);
    await go('sent');
    expect(isFree()).toBe(false);
    expect(steppedBack).toHaveBeenCalled();
    await go('also-sent');
    expect(isFree()).toBe(false);
    await go('form', 'Back');
    expect(isFree()).toBe(true);
  });

  it('closes for as long as a page says', async () => {
    isSending.set(true);
    await vi.waitFor(() => expect(isFree()).toBe(false));
    isSending.set(false);
    await vi.waitFor(() => expect(isFree()).toBe(true));
  });

  it('leaves the button to a page that asks, and closes it to a swipe, which would not wait', async () => {
    asksFirst.set(true);
    isSending.set(true);
    await vi.waitFor(() => expect(outlet.swipeHandler).toBeUndefined());
    pressBack();
    expect(leave).toHaveBeenCalledOnce();
    isSending.set(false);
    await vi.waitFor(() => expect(outlet.swipeHandler).toBeDefined());
  });

  it('takes only the button where a swipe may leave', async () => {
    letsSwipe.set(true);
    isSending.set(true);
    await vi.waitFor(() => {
      leave.mockClear();
      pressBack();
      expect(leave).not.toHaveBeenCalled();
    });
    expect(outlet.swipeHandler).toBeDefined();
    isSending.set(false);
  });
});
