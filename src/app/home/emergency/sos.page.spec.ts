import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { setUpApp } from '../../../testing/app';
import { SosPage } from './sos.page';

async function open(insurerId: string | null): Promise<HTMLElement> {
  const { store } = setUpApp();
  const userProfile = { language: 'de' as const, basicInsurance: insurerId ? { insurerId } : null };
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  const fixture = TestBed.createComponent(SosPage);
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

const numbers = (page: HTMLElement) =>
  [...page.querySelectorAll('.number')].map((number) => number.textContent);

describe('emergency numbers', () => {
  it('are the public ones for everybody', async () => {
    expect(numbers(await open(null))).toEqual(['144', '1414', '145', '143', '112', '117', '118']);
  });

  it('begin with the health line for who is insured with Ostrel', async () => {
    const page = await open('ostrel');
    expect(numbers(page)).toHaveLength(8);
    expect(page.querySelector('a')?.textContent).toContain('OSTREL');
  });

  it('are dialled by a tap, which counts once', async () => {
    const page = await open(null);
    const called = vi.fn();
    TestBed.inject(Actions).pipe(ofType(LayoutActions.sosCalled)).subscribe(called);
    const rega = page.querySelectorAll('a')[1];
    rega?.addEventListener('click', (event) => event.preventDefault());
    rega?.click();
    expect(rega?.getAttribute('href')).toBe('tel:1414');
    expect(called).toHaveBeenCalledTimes(1);
  });
});
