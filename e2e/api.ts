import type { APIRequestContext } from '@playwright/test';
import type { Sample } from '../local/backend/records.ts';
import type { Person, World } from './world.ts';

export type Api = (
  method: string,
  path: string,
  data?: unknown,
) => Promise<{ status: number; body: unknown }>;

/** Speaks to the backend as somebody new. */
export async function logInTo(
  request: APIRequestContext,
  world: World,
  profile = {},
  dossier: Sample[] = [],
): Promise<Api> {
  const person = await world.newPerson('insured', { profile: { phoneNumber: null, ...profile }, dossier });
  return speakAs(person, request, world);
}

/** For somebody without a second factor a password is enough. */
export async function speakAs(
  { email, password }: Person,
  request: APIRequestContext,
  world: World,
): Promise<Api> {
  const answer = await request.post(`${world.url}/identity/oauth/token`, {
    data: { grant_type: 'password', client_id: 'vylo-local-legacy', username: email, password },
  });
  const { access_token } = (await answer.json()) as { access_token: string };
  return async (method, path, data) => {
    const headers = { 'x-api-key': 'local-api-key', authorization: `Bearer ${access_token}` };
    const content = data instanceof FormData ? { multipart: data } : { data };
    const response = await request.fetch(`${world.url}/api/${path}`, { method, headers, ...content });
    const text = await response.text();
    return { status: response.status(), body: text && JSON.parse(text) };
  };
}
