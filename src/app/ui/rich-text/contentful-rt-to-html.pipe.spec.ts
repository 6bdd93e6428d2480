import { SecurityContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DomSanitizer } from '@angular/platform-browser';
import type { ContentAsset, OptionalRichText } from '@vylo/core/content/content.types';
import { setUpApp } from '../../../testing/app';
import { ContentfulRtToHtmlPipe } from './contentful-rt-to-html.pipe';

const text = (value: string) => ({ nodeType: 'text', value, marks: [], data: {} });
const link = { sys: { type: 'Link', linkType: 'Asset', id: 'pic' } };
const picture: ContentAsset = {
  sys: { id: 'pic', type: 'Asset' },
  fields: { title: 'A "knee"', file: { url: '//images.example/knee.png' } },
};

describe('document of the content service', () => {
  it.each`
    case                                   | node                                                                                                     | html
    ${'words are words'}                   | ${text('<b onclick="x()">1\n2</b>')}                                                                     | ${'<p>&lt;b onclick="x()"&gt;1<br>2&lt;/b&gt;</p>'}
    ${'links stay in the app'}             | ${{ nodeType: 'hyperlink', data: { uri: '/dossier' }, content: [text('Dossier')] }}                      | ${'<p><router-link url="/dossier">Dossier</router-link></p>'}
    ${'links to entries keep their words'} | ${{ nodeType: 'entry-hyperlink', data: { target: { sys: { id: 'e' } } }, content: [text('See there')] }} | ${'<p>See there</p>'}
    ${'pictures come with the entry'}      | ${{ nodeType: 'embedded-asset-block', data: { target: link }, content: [] }}                             | ${'<p><img src="https://images.example/knee.png" alt="A &quot;knee&quot;"></p>'}
  `('$case', ({ node, html }) => {
    setUpApp();
    const document = {
      nodeType: 'document',
      data: {},
      content: [{ nodeType: 'paragraph', data: {}, content: [node] }],
    } as unknown as OptionalRichText;
    const pipe = TestBed.runInInjectionContext(() => new ContentfulRtToHtmlPipe());
    const result = pipe.transform(document, { assets: [picture] });
    expect(TestBed.inject(DomSanitizer).sanitize(SecurityContext.HTML, result)).toBe(html);
  });
});
