import { ChangeDetectionStrategy, Component, importProvidersFrom, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { EffectsModule } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import { setUpApp } from '../../../testing/app';
import { pressBack } from '../../../testing/back-button';
import { type AppModalOptions, ModalPriority } from './app-modal-options';
import { ModalEffects } from './modal.effects';
import { ModalService, leaveOverlays } from './modal.service';

@Component({
  selector: 'vylo-question',
  template: '<h1>{{ text() }}</h1>',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class QuestionComponent {
  readonly text = input.required<string>();
}

@Component({ selector: 'vylo-broken', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class BrokenComponent {
  constructor() {
    throw new Error('broken');
  }
}

const { LOW, MEDIUM, HIGH, BLOCKER } = ModalPriority;
const openIds = () => [...document.querySelectorAll('ion-modal:not(.overlay-hidden)')].map(({ id }) => id);
const shows = (...ids: string[]) => vi.waitFor(() => expect(openIds()).toEqual(ids), { timeout: 5000 });

describe('modals', { timeout: 20_000 }, () => {
  let modals: ModalService;
  let store: ReturnType<typeof setUpApp>['store'];
  let answers: Record<string, unknown>;

  /** Opens a modal and notes how its caller is answered. */
  function ask(id: string, options: Partial<AppModalOptions> = {}) {
    return modals
      .openForResult({ id, component: QuestionComponent, componentProps: { text: id }, ...options })
      .subscribe({
        next: ({ data, role }) => (answers[id] = data ?? role),
        complete: () => (answers[id] ??= 'no answer'),
      });
  }

  beforeEach(() => {
    ({ store } = setUpApp([
      importProvidersFrom(EffectsModule.forFeature([ModalEffects])),
      provideRouter([{ path: '**', children: [] }]),
    ]));
    modals = TestBed.inject(ModalService);
    answers = {};
  });

  afterEach(() => document.querySelectorAll('ion-modal').forEach((modal) => modal.remove()));

  it('open one at a time, the most important first, then as they came', async () => {
    ask('first');
    ask('low');
    ask('late', { priority: LOW });
    ask('terms', { priority: MEDIUM });
    ask('update', { priority: HIGH });
    for (const id of ['first', 'update', 'terms', 'low', 'late']) {
      await shows(id);
      const dialog = document.querySelector('ion-modal')?.shadowRoot?.querySelector('[role="dialog"]');
      expect(dialog?.getAttribute('aria-label')).toBe(id);
      await modals.dismiss(id, `answer of ${id}`);
    }
    await vi.waitFor(() => expect(answers['late']).toBe('answer of late'));
    expect(answers['terms']).toBe('answer of terms');
    expect(await modals.dismiss()).toBe(false);
  });

  it('wait until the modal below a blocker has closed as well', async () => {
    ask('below');
    ask('waiting');
    await shows('below');
    ask('blocker', { priority: BLOCKER });
    await shows('below', 'blocker');
    await modals.dismiss('blocker');
    await shows('below');
    await modals.dismiss('below');
    await shows('waiting');
  });

  it('wait, blockers included, while one blocks the others', async () => {
    ask('disabled', { priority: BLOCKER, blockOthers: true });
    ask('blocker', { priority: BLOCKER });
    await shows('disabled');
    await modals.dismiss('disabled');
    await shows('blocker');
  });

  it('leave the emergency numbers free until the user is back from them; only the lock screen does not wait', async () => {
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/sos?from=home');
    ask('question');
    ask('disabled', { priority: BLOCKER, blockOthers: true });
    ask('update', { priority: BLOCKER, blockOthers: true });
    ask('lock', { priority: BLOCKER });
    await shows('lock');
    await modals.dismiss('lock');
    await modals.dismiss('disabled');
    await shows();
    expect(answers['disabled']).toBe('no answer');

    await router.navigateByUrl('/sos-like');
    await shows('update');
    await modals.dismiss('update');
    await shows('question');
  });

  it.each([
    ['question', { canDismiss: async (answer: unknown) => Boolean(answer) }],
    ['disabled', { priority: BLOCKER, blockOthers: true }],
  ])(
    'come back after the emergency numbers, if these were tapped before the %s was there',
    async (id, options) => {
      const router = TestBed.inject(Router);
      const putAway = vi.fn();
      document.addEventListener('ionModalDidDismiss', putAway, { once: true });
      ask(id, options);
      ask('next');
      await router.navigateByUrl('/sos');
      await vi.waitFor(() => expect(putAway).toHaveBeenCalled(), { timeout: 5000 });
      expect(openIds()).toEqual([]);
      expect(answers).toEqual({});

      await router.navigateByUrl('/page/home');
      await shows(id);
      // A link from outside leads there past an open modal, whose answers are not lost.
      await router.navigateByUrl('/sos');
      await modals.dismiss(id, 'half and half');
      await vi.waitFor(() => expect(answers).toEqual({ [id]: 'half and half' }));
    },
  );

  it('go on when a caller has left or a modal cannot be shown', async () => {
    const logged = vi.spyOn(logger, 'error').mockReturnValue();
    const opened = ask('left', { priority: BLOCKER });
    const waiting = ask('left while waiting');
    ask('broken', { component: BrokenComponent, componentProps: {} });
    ask('last');
    opened.unsubscribe();
    waiting.unsubscribe();
    await shows('left');
    await modals.dismiss('left');
    await shows('last');
    expect(answers).toEqual({ broken: 'no answer' });
    expect(logged).toHaveBeenCalledWith("Failed to open modal with id 'broken'", new Error('broken'));
  });

  it.each([
    ['a reset', resetApp({ isFullReset: false })],
    ['the way to the login page', goAsRoot({ path: ['/auth/login'] })],
  ])('close at %s, except for those that outlive a session', async (_name, action) => {
    ask('lock', { priority: BLOCKER, outlivesSession: true });
    ask('document', { priority: BLOCKER, canDismiss: false });
    ask('waiting');
    await shows('lock', 'document');
    store.dispatch(action);
    await shows('lock');
    expect(answers).toEqual({ document: 'cancel', waiting: 'cancel' });
  });

  it('keep the back button from the page behind them', async () => {
    const page = vi.fn();
    TestBed.inject(Platform).backButton.subscribeWithPriority(10_000, page);
    ask('must stay', { backdropDismiss: false });
    await shows('must stay');
    ask('may go', { priority: BLOCKER });
    await shows('must stay', 'may go');

    pressBack();
    await shows('must stay');
    pressBack();
    expect(openIds()).toEqual(['must stay']);
    expect(page).not.toHaveBeenCalled();

    await modals.dismiss('must stay');
    await shows();
    pressBack();
    expect(page).toHaveBeenCalled();
  });

  it('make way for a page that opens from outside, as far as they may be left', async () => {
    ask('must stay', { backdropDismiss: false });
    await shows('must stay');
    ask('may go', { priority: BLOCKER });
    ask('may go, too', { priority: BLOCKER });
    await shows('must stay', 'may go', 'may go, too');
    await leaveOverlays();
    await shows('must stay');
    expect(answers).toEqual({ 'may go': 'backdrop', 'may go, too': 'backdrop' });
  });

  it('leave the page to screen readers, also when two close at the same time', async () => {
    const page = document.body.appendChild(document.createElement('ion-router-outlet'));
    ask('below');
    await shows('below');
    // What the kit forgets then.
    page.setAttribute('aria-hidden', 'true');
    await modals.dismiss('below');
    await vi.waitFor(() => expect(page.getAttribute('aria-hidden')).toBeNull());
    page.remove();
  });
});
