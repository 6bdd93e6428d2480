import { TestBed } from '@angular/core/testing';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { go } from '@vylo/core/store/core.actions';
import { setUpApp } from '../../../testing/app';
import { AppVersionComponent } from './app-version.component';

it('names the build, and opens the tools for testers after some taps', async () => {
  const { store } = setUpApp();
  const dispatch = vi.spyOn(store, 'dispatch');
  const fixture = TestBed.createComponent(AppVersionComponent);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  expect(element.textContent).toContain(BuildInfo.gitCommitHash);

  element.click();
  expect(dispatch).not.toHaveBeenCalled();
  for (let taps = 1; taps < 15; taps++) element.click();
  expect(dispatch).toHaveBeenCalledWith(go({ path: ['/debug'] }));
});
