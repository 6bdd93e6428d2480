import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { LegalActions } from '../public/legal.store';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LegalAgreementComponent } from './legal-agreement.component';

const { items, urls } = TEXTS.common.agree;

describe('consent with links', () => {
  it.each`
    text                              | modified       | link                        | action
    ${'See #PrivacyPolicy#.'}         | ${undefined}   | ${items.privacyPolicy}      | ${LegalActions.openTermsOfUseModal({ showMode: 'privacy' })}
    ${'Read more #DataSharing#.'}     | ${'over here'} | ${'over here'}              | ${LegalActions.openTermsOfUseModal({ showMode: 'privacy' })}
    ${'#TermsAndConditions#'}         | ${undefined}   | ${items.termsAndConditions} | ${LegalActions.openTermsOfUseModal({ showMode: 'terms' })}
    ${'#PrivacyPolicyGoschedule#'}    | ${'not here'}  | ${items.privacyPolicy}      | ${inAppBrowserOpen({ url: urls.privacyPolicyGoschedule })}
    ${'1 # 2 #constructor# <b>3</b>'} | ${undefined}   | ${undefined}                | ${undefined}
  `('$text', async ({ text, modified, link, action }) => {
    setUpApp();
    const seen: unknown[] = [];
    TestBed.inject(Actions).subscribe((next) => seen.push(next));
    const checked = vi.fn();
    const fixture = TestBed.createComponent(LegalAgreementComponent, {
      bindings: [
        inputBinding('text', () => text),
        inputBinding('textModified', () => modified),
        outputBinding('check', checked),
      ],
    });
    await fixture.whenStable();

    const element = fixture.nativeElement as HTMLElement;
    const found = element.querySelector('a');
    found?.click();
    expect(found?.textContent).toBe(link);
    expect(seen.at(-1)).toEqual(action);
    expect(element.querySelector('b')).toBeNull();
    expect(checked).not.toHaveBeenCalled();
  });
});
