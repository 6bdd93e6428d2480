import { ChangeDetectionStrategy, Component, importProvidersFrom, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import type { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalEffects } from '@vylo/core/modals/modal.effects';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { goAsRoot } from '@vylo/core/store/core.actions';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { Subject, firstValueFrom, of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { pressBack } from '../../../testing/back-button';
import { vyloPlusStepTable } from '../upgrade/vylo-plus-step-table';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { VyloPlusHeaderComponent } from './vylo-plus-header.component';
import { type VyloPlusModalOptions, VyloPlusModalService } from './vylo-plus-modal.service';

const { START_SCREEN, CONFIRM_EMAIL, PERSONAL_DETAILS, KYC, REGISTER } = VyloPlusActionType;
const { cancel, close, next, skip } = TEXTS.common.actions;

@Component({
  selector: 'vylo-plain-step',
  imports: [VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-plus-header title="Plain" />`,
})
class PlainStepComponent {
  readonly relay = inject(VyloPlusService);
  constructor() {
    steps.push(this.relay);
    this.relay.actionCancelled.subscribe(() => {
      heard.push('left');
      // As a step does that takes leaving for a "no".
      this.relay.finishAction();
    });
  }
}

@Component({
  selector: 'vylo-form-step',
  imports: [VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-plus-header title="Form" />`,
})
class FormStepComponent {
  constructor() {
    const relay = inject(VyloPlusService);
    relay.updateHeader({
      nextButton: { textFn: ({ common }) => common.actions.next, onClick: () => relay.finishAction() },
    });
  }
}

@Component({ selector: 'vylo-done-step', changeDetection: ChangeDetectionStrategy.OnPush, template: '' })
class DoneStepComponent {
  constructor() {
    inject(VyloPlusService).finishAction();
  }
}

let steps: VyloPlusService[];
let heard: unknown[];

const modal = () => document.querySelector('ion-modal');
/** Of what is on the screen: a modal that still opens does not hear the back key. */
const title = () => document.querySelector('ion-modal:not(.overlay-hidden) h2')?.textContent.trim();
const buttons = () => [...(modal()?.querySelectorAll('ion-header button') ?? [])] as HTMLButtonElement[];
const captions = () => buttons().map((button) => button.ariaLabel);
const tap = (caption: string) =>
  buttons()
    .find(({ ariaLabel }) => ariaLabel === caption)
    ?.click();
const stepBar = () => modal()?.querySelectorAll('vylo-step-bar span').length;
const shows = (text: string) => vi.waitFor(() => expect(title()).toBe(text));
const answers = (...expected: unknown[]) => vi.waitFor(() => expect(heard).toEqual(expected));

describe('upgrade flow', () => {
  beforeEach(() => {
    steps = [];
    heard = [];
    const plain = { load: async () => PlainStepComponent };
    Object.assign(vyloPlusStepTable, {
      [START_SCREEN]: plain,
      [REGISTER]: plain,
      [PERSONAL_DETAILS]: { load: async () => FormStepComponent },
      [KYC]: { load: async () => FormStepComponent },
      [CONFIRM_EMAIL]: { load: async () => DoneStepComponent },
    });
  });
  afterEach(() => document.querySelectorAll('ion-modal, ion-toast').forEach((overlay) => overlay.remove()));

  function open(vyloPlusActions: VyloPlusActionType[], options: Partial<VyloPlusModalOptions> = {}) {
    const { store } = setUpApp([
      importProvidersFrom(EffectsModule.forFeature([ModalEffects])),
      provideRouter([{ path: '**', children: [] }]),
    ]);
    TestBed.inject(Actions)
      .pipe(ofType(RecoFlowActions.recoFlowStarted))
      .subscribe(({ action, steps: count }) => heard.push(`${action} of ${count}`));
    TestBed.inject(VyloPlusModalService)
      .openVyloPlusModal({ vyloPlusActions, ...options })
      .subscribe({ next: (result) => heard.push(result), complete: () => heard.push('closed') });
    return store;
  }

  it('shows its steps one after the other, and none is skipped by a double tap', async () => {
    open([START_SCREEN, PERSONAL_DETAILS, CONFIRM_EMAIL, KYC], { canDismiss: true });
    await shows('Plain');
    expect(captions()).toEqual([close]);
    expect(stepBar()).toBe(3);
    const start = performance.now();
    steps[0]?.finishAction();
    steps[0]?.finishAction();
    await shows('Form');
    // Who taps again after a moment still means what stood there before.
    await vi.waitFor(() => expect(modal()?.querySelector('.untouchable')).toBeNull());
    expect(performance.now() - start).toBeGreaterThan(800);
    expect(captions()).toEqual([cancel, next]);

    const [, button] = buttons();
    button?.click();
    button?.click();
    await vi.waitFor(() => expect(modal()?.querySelector('vylo-step-bar')?.ariaLabel).toMatch(/3.*3/));
    expect(heard).toEqual([`${START_SCREEN} of 4`]);
    tap(next);
    await answers(`${START_SCREEN} of 4`, {}, 'closed');
  });

  it.each<[way: string, leave: (store: Store) => unknown, buttonsOf: VyloPlusActionType]>([
    ['the close button', () => tap(close), REGISTER],
    ['the cancel button', () => tap(cancel), KYC],
    ['a tap beside it or the back key', () => modal()?.dismiss(undefined, 'backdrop'), REGISTER],
    ['a lost session', (store) => store.dispatch(goAsRoot({ path: ['/auth/login'] })), REGISTER],
  ])('is left by %s, which is no success', async (_way, leave, step) => {
    const store = open([REGISTER, step, KYC], { canDismiss: true });
    await shows('Plain');
    if (step === KYC) steps[0]?.finishAction();
    await vi.waitFor(() => expect(captions()).toContain(step === KYC ? cancel : close));
    leave(store);
    const left = step === KYC ? [] : ['left'];
    await answers(`${REGISTER} of 3`, ...left, { dismiss: true }, 'closed');
  });

  it('ends where a step says so', async () => {
    open([REGISTER, KYC]);
    await shows('Plain');
    expect(captions()).toEqual([]);
    expect(await modal()?.dismiss(undefined, 'gesture')).toBe(false);
    steps[0]?.finishAction({ dismiss: true });
    await answers(`${REGISTER} of 2`, { dismiss: true }, 'closed');
  });

  it.each([
    ['its button', () => tap(skip)],
    ['the back key', pressBack],
  ])('asks the step first when it has its own answer to "cancel", given by %s', async (_way, give) => {
    open([REGISTER]);
    await shows('Plain');
    const skipStep = () => steps[0]?.finishAction();
    steps[0]?.updateHeader({
      cancelButton: { textFn: ({ common }) => common.actions.skip, onClick: skipStep },
    });
    await vi.waitFor(() => expect(captions()).toEqual([skip]));
    give();
    await answers(`${REGISTER} of 1`, {}, 'closed');
  });

  it('says that it is coming, and does not follow who goes elsewhere meanwhile', async () => {
    const code = new Subject<typeof PlainStepComponent>();
    const load = () => firstValueFrom(code);
    vyloPlusStepTable[REGISTER] = { load };
    open([REGISTER]);
    const { isWaiting } = TestBed.inject(WaitingService);
    await vi.waitFor(() => expect(isWaiting()).toBe(true));
    await TestBed.inject(Router).navigateByUrl('/elsewhere');
    code.next(PlainStepComponent);
    await answers('closed');
    await vi.waitFor(() => expect(isWaiting()).toBe(false));
    expect(modal()).toBeNull();
  });

  it('that comes up by itself leaves the emergency numbers free, and waits until the user is back', async () => {
    setUpApp([provideRouter([{ path: '**', children: [] }])]);
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/sos');
    TestBed.inject(VyloPlusModalService)
      .openWhile(of(true), { vyloPlusActions: [REGISTER] })
      .subscribe();
    await new Promise((resolve) => setTimeout(resolve, 300));
    expect(modal()).toBeNull();
    await router.navigateByUrl('/page/home');
    await shows('Plain');
  });

  it('does not open half: without one of its steps there is a message, and no answer', async () => {
    const logged = vi.spyOn(logger, 'error').mockReturnValue();
    vyloPlusStepTable[KYC] = { load: () => Promise.reject(new Error('offline')) };
    open([REGISTER, KYC]);
    await answers('closed');
    expect(logged).toHaveBeenCalledWith('Opening modal_vylo_plus failed', new Error('offline'));
    await vi.waitFor(() => expect(document.querySelector('ion-toast')).not.toBeNull());
    expect(modal()).toBeNull();
  });
});
