import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { AllowNotificationsActions } from '@vylo/onboarding/public/allow-notifications.actions';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { setUpApp } from '../../../testing/app';
import { EyeCatcherBarComponent } from './eye-catcher-bar.component';

describe('invitation above the tabs', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  function setUp() {
    const { store } = setUpApp();
    const logIn = (email_verified: boolean) => {
      const auth0ClientState = { idTokenClaims: { email: 'a@b.ch', email_verified }, user: null };
      store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    };
    logIn(false);
    const fixture = TestBed.createComponent(EyeCatcherBarComponent);
    const card = () => {
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).querySelector('button');
    };
    return { store, logIn, card };
  }

  it('comes after five seconds, and a tap says yes to it', () => {
    const { card } = setUp();
    const accepted = vi.fn();
    TestBed.inject(Actions).pipe(ofType(EmailConfirmationActions.eyeCatcherClicked)).subscribe(accepted);
    vi.advanceTimersByTime(4_900);
    expect(card()).toBeNull();
    vi.advanceTimersByTime(100);
    // Meant for what lay there before.
    card()?.click();
    expect(accepted).not.toHaveBeenCalled();
    vi.advanceTimersByTime(600);
    card()?.click();
    expect(accepted).toHaveBeenCalledOnce();
  });

  it('goes when it is answered, and the next one lets five minutes pass', () => {
    const { store, logIn, card } = setUp();
    vi.advanceTimersByTime(5_000);
    logIn(true);
    expect(card()).toBeNull();
    vi.advanceTimersByTime(200_000);
    logIn(false);
    vi.advanceTimersByTime(99_900);
    expect(card()).toBeNull();
    vi.advanceTimersByTime(100);
    expect(card()).not.toBeNull();

    logIn(true);
    store.dispatch(
      AllowNotificationsActions.notificationSettingsConfirmedLoadedFromCache({
        notificationSettingsConfirmed: true,
      }),
    );
    vi.advanceTimersByTime(300_000);
    expect(card()).toBeNull();
  });
});
