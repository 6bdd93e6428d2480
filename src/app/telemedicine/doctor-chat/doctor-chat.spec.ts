import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { StoreRouterConnectingModule } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { of } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { DoctorChatActions } from '../public/doctor-chat.actions';
import { DoctorChatModule } from './doctor-chat.module';

const { info, start } = TEXTS.doctorChat;

async function visit(basicInsurance: BasicInsurance | null, isRegistered = true) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(StoreRouterConnectingModule.forRoot()),
    provideRouter([{ path: 'doctor-chat', loadChildren: () => DoctorChatModule }]),
  ]);
  const services = TestBed.inject(ServiceRepoService);
  vi.spyOn(services, 'isActive').mockReturnValue(of(true));
  vi.spyOn(services, 'isActiveSync').mockReturnValue(true);
  if (isRegistered) store.dispatch(loggedIn);
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile: { language: 'de', basicInsurance } }));
  const harness = await RouterTestingHarness.create();
  const open = async (path: string) => {
    await harness.navigateByUrl(`/doctor-chat/${path}`);
    return (harness.routeNativeElement as HTMLElement).textContent;
  };
  return { store, open, page: () => harness.routeNativeElement as HTMLElement };
}

describe('chat with a doctor', () => {
  it('opens for each tap once, and for no link', async () => {
    const { store, open, page } = await visit(null);
    const url = () => TestBed.inject(Router).url;
    await open('widget');
    expect(url()).toBe('/doctor-chat/start');
    store.dispatch(DoctorChatActions.createAbiUserStarted());
    TestBed.inject(HttpTestingController)
      .expectOne((request) => request.url.endsWith('/doctors/chat/users'))
      .flush(null);
    await open('widget');
    expect(url()).toBe('/doctor-chat/widget');
    // Only the partner may read who comes.
    const frame = page().querySelector('iframe');
    if (!frame?.contentWindow) throw new Error('There is no chat');
    const tell = vi.spyOn(frame.contentWindow, 'postMessage').mockReturnValue();
    // The empty page that each frame begins with is nobody's.
    const emptyPage = document.implementation.createHTMLDocument();
    vi.spyOn(frame, 'contentDocument', 'get').mockReturnValueOnce(emptyPage);
    frame.dispatchEvent(new Event('load'));
    expect(tell).not.toHaveBeenCalled();
    frame.dispatchEvent(new Event('load'));
    expect(tell.mock.lastCall?.[1]).toBe(new URL(environment.doctorChat.iFrameUrl).origin);
    await open('info');
    store.dispatch(DoctorChatActions.chatClosed({ sessionDuration: 1 }));
    await open('widget');
    expect(url()).toBe('/doctor-chat/start');
  });

  it.each([
    ['Duromel, family doctor', { insurerId: '1580', productId: '5' }, 'hausarzt_hmo', 'hausarzt_hmo', true],
    ['Tessan, family doctor', { insurerId: '8', modelId: '2' }, 'default', 'hausarzt_hmo', true],
    ['Tessan, telemedicine', { insurerId: '8', modelId: '5' }, 'default', 'telmed', true],
    ['an insurer that is no partner', { insurerId: '1560' }, 'default', 'default', false],
    ['nobody', null, 'default', 'default', false],
  ] as const)(
    'tells customers of %s whom to see first, and what is free',
    async (_name, insurance, onStart, onInfo, isFree) => {
      const { open, page } = await visit(insurance);
      const plain = (markup: string) => new DOMParser().parseFromString(markup, 'text/html').body.textContent;
      expect(await open('start')).toContain(plain(start.description[onStart]));
      expect(page().querySelector('vylo-notice') !== null).toBe(isFree);
      expect(await open('info')).toContain(plain(info.otherContent[onInfo]));
    },
  );

  it('asks for consent only who has an account', async () => {
    const { open, page } = await visit(null, false);
    await open('start');
    expect(page().querySelector('vylo-legal-agreement')).toBeNull();
  });
});
