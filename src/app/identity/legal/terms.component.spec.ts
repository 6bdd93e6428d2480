import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { OptionalRichText, TermsOfUseContent } from '@vylo/core/content/content.types';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { TEXTS, setUpApp } from '../../../testing/app';
import { TermsComponent } from './terms.component';

const text = (value: string) => ({ nodeType: 'text', value, marks: [], data: {} });
const node = (nodeType: string, ...content: object[]) => ({ nodeType, data: {}, content });
const document = (title: string) =>
  node(
    'document',
    node('heading-1', text(title)),
    node('heading-2', text('Daten')),
    node('heading-3', text('Orte & Zeiten')),
    node(
      'paragraph',
      text('<b>Siehe</b>\n'),
      { ...node('hyperlink', text('Profil')), data: { uri: '/auth/profile' } },
      { ...node('hyperlink', text('Fallen')), data: { uri: 'javascript:alert(1)' } },
    ),
    node('heading-2', text('Daten')),
  ) as unknown as OptionalRichText;

type Terms = RequestState<TermsOfUseContent | undefined>;
const loaded: Terms = requestSucceeded(initialRequestState(), {
  version: '2026-01-01',
  content: document('Bedingungen'),
  privacyPolicyContent: document('Datenschutz'),
  assets: null,
});

async function setUp(terms: Terms, showMode: string) {
  setUpApp();
  const reloadTerms = vi.fn();
  const fixture = TestBed.createComponent(TermsComponent, {
    bindings: [
      inputBinding('terms', () => terms),
      inputBinding('showMode', () => showMode),
      outputBinding('reloadTerms', reloadTerms),
    ],
  });
  await fixture.whenStable();
  const view = fixture.nativeElement as HTMLElement;
  const textsOf = (selector: string) =>
    [...view.querySelectorAll(selector)].map(({ textContent }) => textContent.trim());
  return { view, textsOf, reloadTerms };
}

describe('legal documents', () => {
  it.each([
    ['terms', [], ['1', '1.1', '2']],
    ['privacy', [], ['1', '2']],
    ['terms_privacy', ['Bedingungen', 'Datenschutz'], ['1', '1.1', '2', '1', '2']],
    ['goschedule_booking_terms', [], []],
  ])('%s', async (showMode, titles, numbers) => {
    const { textsOf } = await setUp(loaded, showMode);
    expect(textsOf('h2:not([id])')).toEqual(titles);
    expect(textsOf('.number')).toEqual(numbers);
  });

  it('have headings that their contents lead to, and links that stay in the app', async () => {
    const { view } = await setUp(loaded, 'terms');
    const scrolledTo: Element[] = [];
    vi.spyOn(Element.prototype, 'scrollIntoView').mockImplementation(function (this: Element) {
      scrolledTo.push(this);
    });
    view.querySelectorAll('button').forEach((row) => row.click());
    expect(scrolledTo).toEqual([...view.querySelectorAll('.rich-text [id]')]);
    const paragraph = view.querySelector('.rich-text p');
    expect(paragraph?.textContent).toBe('<b>Siehe</b>ProfilFallen');
    expect(paragraph?.querySelector('a')?.getAttribute('href')).toBe('/auth/profile');
  });

  it('can be asked for again', async () => {
    const { view, textsOf, reloadTerms } = await setUp(requestFailed(initialRequestState()), 'terms');
    expect(textsOf('h2')).toEqual([TEXTS.common.error.requestFailed]);
    view.querySelector('button')?.click();
    expect(reloadTerms).toHaveBeenCalledOnce();
  });
});
