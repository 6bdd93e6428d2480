import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { KeyboardService } from '@vylo/core/device/keyboard.service';
import { ProfileActions } from '../public/profile.actions';
import { insurersByName } from '../public/insurer-registry';
import { BehaviorSubject } from 'rxjs';
import { loggedIn, setUpApp } from '../../../testing/app';
import { ShowWhenDirective } from './show-when.directive';

@Component({
  imports: [ShowWhenDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <i *vyloShowWhen="'isRegistered'">registered</i>
    <i *vyloShowWhen="['isRegistered', 'isVyloPartner']">registered with a partner</i>
    <i *vyloShowWhen="'keyboardIsHidden'">no keyboard</i>
    <i *vyloShowWhen="'isDateAfter'; date: '2020-01-01'">later</i>
    <i *vyloShowWhen="'isDateBefore'; date: '2020-01-01'">earlier</i>
    <i *vyloShowWhen="'isPlatform'; platform: 'cordova'">phone</i>
  `,
})
class HostComponent {}

describe('condition in a template', () => {
  it('follows session, insurer and keyboard, and a list asks for all', async () => {
    const keyboardShown$ = new BehaviorSubject(false);
    const { store } = setUpApp([{ provide: KeyboardService, useValue: { keyboardShown$ } }]);
    const fixture = TestBed.createComponent(HostComponent);
    const shown = async () => {
      await fixture.whenStable();
      return [...(fixture.nativeElement as HTMLElement).querySelectorAll('i')].map((i) => i.textContent);
    };
    expect(await shown()).toEqual(['no keyboard', 'later']);

    store.dispatch(loggedIn);
    expect(await shown()).toEqual(['registered', 'no keyboard', 'later']);

    const insurerId = insurersByName.get('Tessan')?.id ?? '';
    store.dispatch(
      ProfileActions.profileFromCacheLoaded({
        userProfile: { language: 'de', basicInsurance: { insurerId } },
      }),
    );
    keyboardShown$.next(true);
    expect(await shown()).toEqual(['registered', 'registered with a partner', 'later']);
  });
});
