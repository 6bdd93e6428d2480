import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, firstValueFrom } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { ContentfulService } from './contentful.service';

const link = (linkType: 'Entry' | 'Asset', id: string) => ({ sys: { type: 'Link', linkType, id } });
const entry = (id: string, fields: object) => ({ sys: { type: 'Entry', id }, fields });
const picture = { sys: { type: 'Asset', id: 'p1' }, fields: { file: { url: '//images.example/thyme.png' } } };
const paragraph = (value: string) => ({
  nodeType: 'document',
  content: [{ nodeType: 'paragraph', content: [{ nodeType: 'text', value }] }],
});

describe('content service', () => {
  let content: ContentfulService;

  /** Runs a question against an answer of the service; gives the result and what was asked. */
  async function ask<Result>(question: Observable<Result>, items: object[], includes?: object) {
    const result = firstValueFrom(question);
    const { spaceId, token, host } = environment.contentful;
    const call = TestBed.inject(HttpTestingController).expectOne(
      ({ url }) => url === `${host}/spaces/${spaceId}/environments/master/entries`,
    );
    expect(call.request.headers.get('Authorization')).toBe(`Bearer ${token}`);
    call.flush({ items, includes });
    const { params } = call.request;
    return {
      result: await result,
      query: Object.fromEntries(params.keys().map((key) => [key, params.get(key)])),
    };
  }

  beforeEach(() => {
    setUpApp();
    content = TestBed.inject(ContentfulService);
  });

  it('lists home remedies with the picture that each links to', async () => {
    const { result, query } = await ask(
      content.getHausmittelSearchEntries(),
      [
        entry('1', {
          titel: ' Thymian ',
          synonyme: ['Quendel'],
          wirkt_gegen: paragraph('Husten , Heiserkeit,Halsweh'),
          bild: link('Asset', 'p1'),
        }),
        entry('2', {}),
      ],
      { Asset: [picture] },
    );
    expect(query).toEqual({
      content_type: 'hausmittel',
      select: 'sys.id,fields.titel,fields.synonyme,fields.wirkt_gegen,fields.bild',
      order: 'fields.titel',
      limit: '1000',
      locale: 'de-CH',
    });
    expect(result).toEqual([
      {
        id: '1',
        titel: 'Thymian',
        synonyme: ['Quendel'],
        wirkt_gegen: ['Husten', 'Heiserkeit', 'Halsweh'],
        imageUrl: 'https://images.example/thyme.png',
      },
      { id: '2', titel: '', synonyme: [], wirkt_gegen: [], imageUrl: undefined },
    ]);
  });

  it('puts linked entries in place of the links, without running in circles', async () => {
    const [a, b] = [entry('a', { next: [link('Entry', 'b')] }), entry('b', { next: [link('Entry', 'a')] })];
    const { result } = await ask(content.getClient().getEntries({ content_type: 'page', include: 2 }), [
      a,
      b,
    ]);
    expect(result.items[0]).toEqual(entry('a', { next: [entry('b', { next: [a] })] }));
  });

  it('asks only for the version of the terms when that is all that counts', async () => {
    const { result, query } = await ask(content.getTermsOfUse(false, 'en-EU'), [
      entry('t', { version: '2026-01-01' }),
    ]);
    expect(query).toMatchObject({
      select: 'sys.id,fields.version',
      order: '-fields.version',
      limit: '1',
      locale: 'en-EU',
    });
    expect(result).toEqual({ version: '2026-01-01', content: {}, privacyPolicyContent: {}, assets: null });
  });

  it('fails without the entry that must be there, and gives nothing where one may be missing', async () => {
    await expect(ask(content.getAppVersion(), [])).rejects.toThrow('no such entry');
    await expect(ask(content.getFeatureToggle(), [])).rejects.toThrow('no such entry');
    await expect(ask(content.getGeneralContentByKey('impressum'), [])).rejects.toThrow('no such entry');
    expect((await ask(content.getGeneralData('unknown'), [])).result).toBeUndefined();
  });
});
