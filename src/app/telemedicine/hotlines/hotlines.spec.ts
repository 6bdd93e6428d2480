import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { environment } from '@vylo/core/settings/environment';
import { formatPhoneNumber } from '@vylo/core/texts/string-utils';
import { loggedIn, servicesOffered, setUpApp } from '../../../testing/app';
import { TelemedicineCallIntroPage } from './call-intro.page';
import { KidsLineStartPage } from './kids-line-start.page';
import { OstrelHotlinePage } from './ostrel-hotline.page';

const { kidsLine, kuravo, ostrel, sante24, tessan } = environment.hotlines;

it.each<[string, string | null, Type<unknown>, string]>([
  ['customers of Tessan', '8', TelemedicineCallIntroPage, tessan],
  ['customers of Helsana', '1562', TelemedicineCallIntroPage, kuravo],
  ['customers of SWICA', '1384', TelemedicineCallIntroPage, sante24],
  ['customers of Ostrel', 'ostrel', OstrelHotlinePage, ostrel],
  ['parents', null, KidsLineStartPage, kidsLine],
])('%s call the line that is theirs', async (_name, insurerId, page, number) => {
  const { store } = setUpApp([], { cachedUserData: { language: 'de', basicInsurance: { insurerId } } });
  store.dispatch(loggedIn);
  store.dispatch(servicesOffered('CALL_TELMED'));
  const call = vi.spyOn(window, 'open').mockReturnValue(null);
  const fixture = TestBed.createComponent(page);
  await fixture.whenStable();
  [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')]
    .find(({ textContent }) => textContent.includes(formatPhoneNumber(number)))
    ?.click();
  expect(call).toHaveBeenCalledWith(`tel:${number}`, '_self', 'noopener');
});
