import type { HttpRequest } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Action, Store } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import type { MockInstance } from 'vitest';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { isDisabled } from '../../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { ChangeEmailModalComponent } from './change-email-modal.component';
import { ConfirmEmailComponent } from './confirm-email.component';

const { CHANGE_EMAIL, CONFIRM_EMAIL, START_SCREEN } = VyloPlusActionType;
const { confirmMail } = TEXTS.vyloPlus.summary;
const PAUSE = 6000 * environment.waitTimeFactor;
const userinfo = ({ url }: HttpRequest<unknown>) => url.endsWith('/userinfo');

let backend: HttpTestingController;
let fixture: ComponentFixture<unknown>;
let relay: VyloPlusService;
let store: Store;
let sent: MockInstance<Store['dispatch']>;
let finished: unknown[];

function open(step: Type<unknown>, vyloPlusActions: VyloPlusActionType[], email_verified = false) {
  relay = new VyloPlusService({ vyloPlusActions });
  finished = [];
  relay.actionFinished$.subscribe((result) => finished.push(result));
  ({ store } = setUpApp([{ provide: VyloPlusService, useValue: relay }], {
    cachedUserData: { language: 'de', basicInsurance: null, email: 'old@vylo.example' },
  }));
  sent = vi.spyOn(store, 'dispatch');
  logInWith({ email_verified });
  backend = TestBed.inject(HttpTestingController);
  fixture = TestBed.createComponent(step);
  fixture.detectChanges();
}

const logInWith = (idTokenClaims: { email_verified: boolean }) =>
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );
const page = () => fixture.nativeElement as HTMLElement;
function tap(caption: string) {
  [...page().querySelectorAll('button')]
    .find((button) => (button.ariaLabel ?? button.textContent.trim()) === caption)
    ?.click();
  fixture.detectChanges();
}
const field = () => page().querySelector('input');
const type = (email: string) => {
  typeInto(field(), email);
  fixture.detectChanges();
};
const error = () => page().querySelector('[role=alert]')?.textContent.trim();
const answer = (action: Action) => {
  store.dispatch(action);
  fixture.detectChanges();
};

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

describe('confirming the e-mail address', () => {
  it('goes on once the link in the mail was opened, whatever the connection is like meanwhile', () => {
    open(ConfirmEmailComponent, [CONFIRM_EMAIL]);
    expect(page().textContent).toContain('old@vylo.example');
    expect(relay.headerConfig()).toEqual({});
    for (const status of [429, 503, 0]) {
      const check = backend.expectOne(userinfo);
      if (status) check.flush(null, { status, statusText: 'Not now' });
      else check.error(new ProgressEvent('offline'));
      vi.advanceTimersByTime(PAUSE - 1);
      backend.expectNone(userinfo);
      vi.advanceTimersByTime(1);
    }
    expect(finished).toEqual([]);
    backend.expectOne(userinfo).flush({ email_verified: true });
    expect(finished).toEqual([{}]);
  });

  it('stops asking when it may not', () => {
    open(ConfirmEmailComponent, [CONFIRM_EMAIL]);
    backend.expectOne(userinfo).flush(null, { status: 403, statusText: 'Forbidden' });
    vi.advanceTimersByTime(3 * PAUSE);
    backend.expectNone(userinfo);
  });

  it('lets the user correct the address, or come back without a change', () => {
    open(ConfirmEmailComponent, [START_SCREEN, CONFIRM_EMAIL]);
    expect(relay.headerConfig().nextButton?.disabled?.()).toBe(true);
    tap(confirmMail.here);
    expect(relay.headerConfig().nextButton?.disabled?.()).toBe(false);
    type('new@');
    expect(relay.headerConfig().nextButton?.disabled?.()).toBe(true);
    type('old@vylo.example');
    relay.headerConfig().nextButton?.onClick();
    fixture.detectChanges();
    expect(field()).toBeNull();
    expect(sent).not.toHaveBeenCalledWith(ProfileActions.updateEmail({ email: 'old@vylo.example' }));
    expect(backend.match(userinfo).map(({ cancelled }) => cancelled)).toEqual([true, false]);
  });
});

describe('changing the e-mail address', () => {
  it('takes the password, too, where links for a new one go to the old address', () => {
    open(ChangeEmailModalComponent, [CHANGE_EMAIL], true);
    type('new@vylo.example');
    const confirm = page().querySelector<HTMLButtonElement>('ion-footer button');
    expect(isDisabled(confirm)).toBe(true);
    typeInto(fieldByLabel(page(), TEXTS.auth.common.password), 'secret');
    fixture.detectChanges();
    tap(TEXTS.common.actions.confirm);
    const change = { email: 'new@vylo.example', password: 'secret' };
    expect(sent).toHaveBeenLastCalledWith(ProfileActions.updateEmail(change));
  });

  it('says why the address was refused, and waits for the confirmation of the next one', () => {
    open(ChangeEmailModalComponent, [CHANGE_EMAIL]);
    type('taken@vylo.example');
    tap(TEXTS.common.actions.confirm);
    answer(ProfileActions.updateEmailFailed({ error: 'Taken' }));
    expect(error()).toBe('Taken');
    type('new@vylo.example');
    expect(error()).toBe('');

    tap(TEXTS.common.actions.confirm);
    expect(sent).toHaveBeenLastCalledWith(ProfileActions.updateEmail({ email: 'new@vylo.example' }));
    answer(ProfileActions.updateEmailSucceeded({ email: 'new@vylo.example' }));
    expect(page().textContent).toContain('new@vylo.example');
    expect(finished).toEqual([]);
    backend.expectOne(userinfo).flush({ email_verified: true });
    expect(finished).toEqual([{}]);
  });

  it('is over when there is nothing to change', () => {
    open(ChangeEmailModalComponent, [CHANGE_EMAIL]);
    tap(TEXTS.common.actions.confirm);
    expect(finished).toEqual([{}]);
  });
});
