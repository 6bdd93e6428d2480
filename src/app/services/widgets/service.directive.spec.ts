import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, RouterLink } from '@angular/router';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import type { ServiceName } from '../public/service-feature-registry';
import { UnlockedService } from '../public/unlocked.service';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { Subject } from 'rxjs';
import { loggedIn, setUpApp } from '../../../testing/app';
import { listenToTracking } from '../../../testing/tracking';
import { ServiceDirective } from './service.directive';
import type { VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';

@Component({
  imports: [ButtonComponent, RouterLink, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-button
      *vyloService="service(); checksCompleted: upload; disabled: disabled()"
      buttonText="Hochladen"
      (buttonClick)="upload()"
    />
    <b *vyloService="'Dossier.upload'; item: 'second'; checksCompleted: uploadSecond">Zweites</b>
    <a *vyloService="'Dossier.contextMenu'" routerLink="/dossier">Menu</a>
  `,
})
class HostComponent {
  readonly service = signal<ServiceName | { service: ServiceName; accessCheck?: boolean } | ''>(
    'Dossier.upload',
  );
  readonly disabled = signal(false);
  readonly upload = vi.fn();
  readonly uploadSecond = vi.fn();
}

const OTHERS: UserProfile = {
  userId: 'anna',
  language: 'de',
  birthdate: '1980-01-01',
  gender: 'f',
  basicInsurance: null,
};
const profileLoaded = (userProfile: UserProfile) => ProfileActions.loadUserProfileSucceeded({ userProfile });

async function setUp() {
  const flow = new Subject<VyloPlusStepResult>();
  const openVyloPlusModal = vi.fn<VyloPlusModalService['openVyloPlusModal']>(() => flow);
  const { store } = setUpApp([{ provide: VyloPlusModalService, useValue: { openVyloPlusModal } }]);
  const switchOn = (...activeServices: string[]) =>
    store.dispatch(
      LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(), activeServices } }),
    );
  switchOn('DOSSIER');
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  return { fixture, host: fixture.componentInstance, page, flow, openVyloPlusModal, store, switchOn };
}

describe('guarded element', () => {
  it('gives way to the upgrade flow, and does its work once the user has finished that', async () => {
    const { host, page, flow, openVyloPlusModal } = await setUp();
    const button = page.querySelector('button');
    const told = listenToTracking();
    button?.click();
    button?.click();
    // A caption may name an entry of the dossier.
    expect(told()).not.toContain('Hochladen');
    expect(host.upload).not.toHaveBeenCalled();
    expect(openVyloPlusModal).toHaveBeenCalledExactlyOnceWith({
      vyloPlusActions: ['START_SCREEN', 'REGISTER', 'CONFIRM_EMAIL'],
      canDismiss: true,
      serviceFeature: 'Dossier.upload',
    });
    expect(TestBed.inject(UnlockedService).stopped).toEqual({ service: 'Dossier.upload' });
    flow.next({ dismiss: true });
    expect(host.upload).not.toHaveBeenCalled();
    flow.next({});
    expect(host.upload).toHaveBeenCalledOnce();
  });

  describe('tapped before the profile is there', () => {
    async function tapEarly() {
      const { fixture, host, page, openVyloPlusModal, store, switchOn } = await setUp();
      switchOn('PREVENTIVE_CARE');
      host.service.set('PreventiveCare');
      store.dispatch(loggedIn);
      await fixture.whenStable();
      page.querySelector('button')?.click();
      expect(host.upload).not.toHaveBeenCalled();
      expect(openVyloPlusModal).not.toHaveBeenCalled();
      const flows = () => openVyloPlusModal.mock.calls.map(([{ vyloPlusActions }]) => vyloPlusActions);
      return { host, store, flows };
    }

    it.each([
      ['has everything', profileLoaded({ firstName: 'Anna', lastName: 'Meier', ...OTHERS }), []],
      ['lacks a name', profileLoaded(OTHERS), [['START_SCREEN', 'PERSONAL_DETAILS']]],
      ['cannot be loaded', ProfileActions.loadUserProfileFailed(), [['START_SCREEN', 'PERSONAL_DETAILS']]],
    ])('says then what is missing: it %s', async (_which, answer, missing) => {
      const { host, store, flows } = await tapEarly();
      store.dispatch(answer);
      expect(flows()).toEqual(missing);
      expect(host.upload).toHaveBeenCalledTimes(1 - missing.length);
    });

    it('does nothing any more for who has tapped something else', async () => {
      const { host, store, flows } = await tapEarly();
      document.body.click();
      store.dispatch(profileLoaded(OTHERS));
      expect(flows()).toEqual([]);
      expect(host.upload).not.toHaveBeenCalled();
    });
  });

  it('carries on for who comes back from a login: the one that was tapped, and only once', async () => {
    const { fixture, host, switchOn } = await setUp();
    switchOn();
    await fixture.whenStable();
    TestBed.inject(UnlockedService).element.set({ service: 'Dossier.upload', item: 'second' });
    await fixture.whenStable();
    expect(host.upload).not.toHaveBeenCalled();
    for (const services of [['DOSSIER'], [], ['DOSSIER']]) {
      switchOn(...services);
      await fixture.whenStable();
    }
    expect(host.uploadSecond).toHaveBeenCalledOnce();
    expect(host.upload).not.toHaveBeenCalled();
  });

  it('may be a link, which then leads nowhere', async () => {
    const { page, openVyloPlusModal } = await setUp();
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    page.querySelector('a')?.click();
    expect(navigate).not.toHaveBeenCalled();
    expect(openVyloPlusModal).toHaveBeenCalledOnce();
  });

  it.each([
    ['its service asks for nothing', 'Dossier', false],
    ['nobody wants it checked', { service: 'Dossier.upload', accessCheck: false }, false],
    ['it belongs to no service', '', false],
    ['it is disabled', 'Dossier.upload', true],
  ] as const)('hears its taps when %s', async (_when, service, disabled) => {
    const { fixture, host, page, openVyloPlusModal } = await setUp();
    host.service.set(service);
    host.disabled.set(disabled);
    await fixture.whenStable();
    page.querySelector('button')?.click();
    expect(host.upload).toHaveBeenCalledOnce();
    expect(openVyloPlusModal).not.toHaveBeenCalled();
  });

  it('comes and goes with its service, guarded each time', async () => {
    const { fixture, host, page, switchOn } = await setUp();
    switchOn();
    await fixture.whenStable();
    expect(page.querySelector('button')).toBeNull();
    switchOn('DOSSIER');
    await fixture.whenStable();
    page.querySelector('button')?.click();
    expect(host.upload).not.toHaveBeenCalled();
  });
});
