import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { goAsRoot } from '@vylo/core/store/core.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { HelloPage } from './hello.page';

describe('first page', () => {
  it('lets a new user look around', async () => {
    setUpApp();
    const seen = vi.fn();
    TestBed.inject(Actions).pipe(ofType(goAsRoot)).subscribe(seen);
    const fixture = TestBed.createComponent(HelloPage);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;

    expect(page.querySelector('h1')?.textContent).toBe(TEXTS.onboarding.hello.title);
    [...page.querySelectorAll('button')].at(-1)?.click();
    expect(seen).toHaveBeenCalledWith(goAsRoot({ path: ['/page/home'] }));
  });
});
