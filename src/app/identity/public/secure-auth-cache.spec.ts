import { memoryStorage } from '../../../testing/app';
import { SecureAuthCache } from './secure-auth-cache';

const USER = 'client::@@user@@';

it.each([
  ['the same user', 'auth0|1', 'newer'],
  ['somebody else', 'auth0|2', 'known'],
  ['nobody', undefined, 'known'],
])(
  'when another tab has stored tokens of %s, this one goes on with those of its user',
  async (_who, sub, token) => {
    const storage = memoryStorage();
    const store = async (account: string, value: string) => {
      await storage.set(USER, JSON.stringify({ decodedToken: { claims: { sub: account } } }));
      await storage.set('token', JSON.stringify(value));
    };
    await store('auth0|1', 'known');
    const tab = new SecureAuthCache(storage);
    for (const key of [USER, 'token']) await tab.get(key);

    await storage.clear();
    if (sub) await store(sub, 'newer');
    expect(await tab.get('token')).toBe(token);

    storage.get = () => Promise.reject(new Error('The phone refuses'));
    expect(await tab.get('token')).toBe(token);
  },
);

it.each([
  ['takes nothing more', ['set']],
  ['is lost', ['get', 'set', 'keys']],
] as const)('when the storage %s, tokens last as long as the page', async (_what, refused) => {
  const storage = memoryStorage();
  const tab = new SecureAuthCache(storage);
  await tab.set(USER, { decodedToken: { claims: { sub: 'auth0|1' } } });
  await tab.set('token', 'first');
  for (const name of refused) vi.spyOn(storage, name).mockRejectedValue(new Error('Refused'));
  for (const token of ['second', 'third']) {
    await tab.set('token', token);
    expect(await tab.get('token')).toBe(token);
    expect(await tab.allKeys()).toContain('token');
  }
});

it('says at a logout that the storage keeps its tokens', async () => {
  const storage = memoryStorage();
  const tab = new SecureAuthCache(storage);
  await tab.set('token', 'first');
  tab.close();
  vi.spyOn(storage, 'keys').mockRejectedValue(new Error('Connection lost'));
  await expect(tab.allKeys()).rejects.toThrow('Connection lost');
});

it.each([
  ['nobody', undefined],
  ['somebody else', 'auth0|2'],
])('a tab that could not write for a moment leaves the session of %s alone', async (_who, sub) => {
  const storage = memoryStorage();
  const tab = new SecureAuthCache(storage);
  await tab.set(USER, { decodedToken: { claims: { sub: 'auth0|1' } } });
  await tab.set('token', 'first');
  vi.spyOn(storage, 'set').mockRejectedValueOnce(new Error('Refused'));
  await tab.set('token', 'second');

  await storage.clear();
  if (sub) await storage.set(USER, JSON.stringify({ decodedToken: { claims: { sub } } }));
  await tab.set('token', 'third');
  expect(await storage.get('token')).toBeNull();
  expect(await tab.isStillStored()).toBe(false);
});
