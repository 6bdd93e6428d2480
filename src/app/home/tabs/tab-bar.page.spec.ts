import { TestBed } from '@angular/core/testing';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { setUpApp } from '../../../testing/app';
import { TabBarPage } from './tab-bar.page';

it('only home can be reached until there is a layout', async () => {
  await TestBed.configureTestingModule({ imports: [TabBarPage] }).compileComponents();
  const { store } = setUpApp();
  const fixture = TestBed.createComponent(TabBarPage);
  await fixture.whenStable();
  const reachable = () =>
    [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-tab-button')]
      .filter(({ disabled }) => !disabled)
      .map(({ tab }) => tab);
  expect(reachable()).toEqual(['home']);
  store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout() }));
  await fixture.whenStable();
  expect(reachable()).toEqual(['home', 'guide', 'doctors', 'dossier']);
});
