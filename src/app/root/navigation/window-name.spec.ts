import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { TEXTS, setUpApp } from '../../../testing/app';
import { injectWindowName } from './window-name';

it.each`
  address                      | name
  ${'/page/home?language=fr'}  | ${TEXTS.layout.tabs.home}
  ${'/auth/profile/overview'}  | ${TEXTS.layout.common.profile}
  ${'/medifinder'}             | ${'Marcoumar'}
  ${'/medifinder;at=7'}        | ${'Marcoumar'}
  ${'/medifinder/12?from=map'} | ${TEXTS.services.MEDICATION.title}
  ${'/telemedicine/view/7'}    | ${TEXTS.services.TELEMEDICINE.title}
  ${'/flow-engine/7/summary'}  | ${undefined}
`('the window of $address is called $name', async ({ address, name }) => {
  setUpApp([
    provideRouter([
      { path: 'page/home', children: [] },
      { path: 'auth/profile/overview', children: [] },
      { path: 'medifinder', children: [] },
      { path: 'medifinder/:id', children: [] },
      { path: 'telemedicine', children: [{ path: 'view/:appointmentId', children: [] }] },
      { path: 'flow-engine/:flowId', children: [{ path: 'summary', children: [] }] },
    ]),
  ]);
  await TestBed.inject(Router).navigateByUrl(address);
  expect(TestBed.runInInjectionContext(injectWindowName)('Marcoumar')).toBe(name);
});
