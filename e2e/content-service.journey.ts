import { expect } from '@playwright/test';
import { test } from './world.ts';

interface Answer {
  items: { sys: { id: string }; fields: Record<string, unknown> }[];
  includes: { Entry: unknown[]; Asset: { fields: { file: { url: string } } }[] };
}

test('the content service answers the questions that the app asks', async ({ request, world }) => {
  const ask = async (params: Record<string, string>, token = 'local-delivery-token') =>
    request.get(`${world.url}/content/spaces/vylo/environments/master/entries`, {
      params,
      headers: { authorization: `Bearer ${token}` },
    });
  const find = async (params: Record<string, string>) => (await (await ask(params)).json()) as Answer;

  expect((await ask({ content_type: 'termsOfUse' }, 'wrong')).status()).toBe(401);
  expect((await ask({ content_type: 'termsOfUse', locale: 'en-US' })).status()).toBe(400);

  const terms = await find({
    content_type: 'termsOfUse',
    order: '-fields.version',
    limit: '1',
    select: 'sys.id,fields.version',
  });
  expect(terms.items.map(({ fields }) => fields)).toEqual([
    { version: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) },
  ]);

  const remedies = await find({
    content_type: 'hausmittel',
    'fields.synonyme[match]': 'sauge',
    locale: 'fr-CH',
  });
  expect(remedies.items.map(({ fields }) => fields['titel'])).toEqual(['Gargarismes à la sauge']);
  const picture = await request.get(remedies.includes.Asset[0]?.fields.file.url ?? '');
  expect(picture.headers()['content-type']).toBe('image/svg+xml');

  const all = await find({ content_type: 'hausmittel', 'sys.id': 'salbei', locale: '*', include: '0' });
  expect(all.items[0]?.fields['titel']).toMatchObject({
    'de-CH': 'Gurgeln mit Salbei',
    'en-EU': 'Gargling with sage',
  });
});
