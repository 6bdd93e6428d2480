import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import type { Action } from '@ngrx/store';
import { Actions } from '@ngrx/effects';
import { PLATFORM } from '@vylo/core/device/platform';
import { ModalService } from '@vylo/core/modals/modal.service';
import {
  inAppBrowserOpen,
  openExternalAppOrStore,
  strideoResendEmailActionLinkClicked,
} from '@vylo/core/store/core.actions';
import { setUpApp } from '../../../testing/app';
import { HyperlinkPipe } from './hyperlink.pipe';
import { nameCells } from './name-cells';
import { renderLinkHtml } from './render-link-html';

it.each([
  ['action:strideo.resend.email', '<action-link url="strideo.resend.email">A &amp; B</action-link>'],
  ['app:my.tessan.example', '<app-link url="my.tessan.example">A &amp; B</app-link>'],
  [
    'https://x.example?a="b',
    '<in-app-browser-link url="https://x.example?a=&quot;b">A &amp; B</in-app-browser-link>',
  ],
  ['/doctor/search', '<router-link url="/doctor/search">A &amp; B</router-link>'],
  ['tel:+41441234567', '<a href="tel:+41441234567">A &amp; B</a>'],
  ['javascript:alert(1)', 'A &amp; B'],
  ['index.html', 'A &amp; B'],
])('makes a link of %s', (href, html) => {
  expect(renderLinkHtml(href, 'A & B')).toBe(html);
});

it.each([
  ['names each value after its column', '<td>from 12</td><td><b>1</b> g</td><td>4 g</td>', 'Highest: 4 g'],
  ['leaves merged cells alone', '<td>from 12</td><td colspan="2">4 g</td>', 'undefined: 4 g'],
])('a table on a narrow screen %s', (_, cells, last) => {
  const table = document.createElement('table');
  table.innerHTML = `<tr><th>Age</th><th>Dose</th><th>Highest</th></tr><tr>${cells}</tr>`;
  nameCells(table);
  const cell = [...table.querySelectorAll('td')].at(-1);
  expect(`${cell?.dataset['column']}: ${cell?.textContent}`).toBe(last);
});

@Component({ selector: 'vylo-page', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class Page {}

@Component({
  selector: 'vylo-text',
  imports: [HyperlinkPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<p [innerHTML]="text | hyperlink"></p>`,
})
class TextComponent {
  protected readonly text = `
    <a href="/auth/profile?redirectUrl=%2Fdossier"><b>Profil</b></a> <a name="old">Anker</a>
    <a href="https://bag.example">Bund</a> <a href="app:MY.tessan.example">Tessan</a>
    <a href="app:other.example">Andere</a> <a href="action:strideo.resend.email">Nochmals</a>
    <a href="action:unknown">Nichts</a> <img src="x" onerror="alert(1)"><router-link url="/x">x</router-link>`;
}

it('brings the links of a text to life', async () => {
  setUpApp([provideRouter([{ path: '**', component: Page }]), { provide: PLATFORM, useValue: 'ios' }]);
  const dismiss = vi.spyOn(TestBed.inject(ModalService), 'dismiss').mockResolvedValue(true);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const fixture = TestBed.createComponent(TextComponent);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();

  const text = fixture.nativeElement as HTMLElement;
  expect(text.querySelector('[onerror], [url="/x"]')).toBeNull();
  const links = [...text.querySelectorAll('a')];
  expect(links.map((link) => link.textContent)).toEqual([
    'Profil',
    'Anker',
    'Bund',
    'Tessan',
    'Andere',
    'Nochmals',
    'Nichts',
  ]);
  expect(links[0]?.innerHTML).toBe('<b>Profil</b>');
  for (const link of links) link.click();
  await fixture.whenStable();

  expect(seen).toEqual([
    inAppBrowserOpen({ url: 'https://bag.example' }),
    openExternalAppOrStore.openMyTessan(),
    inAppBrowserOpen({ url: 'https://other.example' }),
    strideoResendEmailActionLinkClicked(),
  ]);
  expect(TestBed.inject(Router).url).toBe('/auth/profile?redirectUrl=%2Fdossier');
  expect(dismiss).toHaveBeenCalledOnce();
});
