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
