import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { AppTourPage } from './app-tour.page';

const { finish, next } = TEXTS.common.actions;

it.each([
  { history: ['/page/home', '/auth/profile/overview', '/app-tour'], origin: '/auth/profile/overview' },
  { history: ['/app-tour'], origin: '/page/home' },
])('the tour ends where it was opened, after $history', async ({ history, origin }) => {
  const navigateBack = vi.fn();
  setUpApp([
    { provide: NavController, useValue: { navigateBack } },
    { provide: RoutingStateService, useValue: { getHistory: () => history } },
  ]);
  const fixture = TestBed.createComponent(AppTourPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  const tap = async (caption: string) => {
    page.querySelector<HTMLButtonElement>(`ion-footer [aria-label="${caption}"]`)?.click();
    await fixture.whenStable();
  };
  expect(page.textContent).toContain(TEXTS.appTour.buttons.skip);
  for (let step = 1; step < 5; step++) await tap(next);
  expect(page.textContent).not.toContain(TEXTS.appTour.buttons.skip);
  await tap(finish);
  expect(navigateBack).toHaveBeenCalledExactlyOnceWith(origin);
});
