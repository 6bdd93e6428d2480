import { HttpErrorResponse } from '@angular/common/http';

export interface ErrorDetails {
  error: unknown;
  extra: Record<string, unknown>;
}

/** Addresses say where something happened; what people searched for or read up on there is theirs. */
export const withoutQuery = (text: string): string =>
  text.replace(/[?#]\S*?(?=:?(\s|$))/g, '').replace(/(\/lexicon\/[\w-]+)\/\S*?(?=:?(\s|$))/g, '$1');

/** Of a page's address no more than its area: what follows may name an illness. */
export const areaOf = (address: string): string =>
  withoutQuery(address).replace(/^(\w+:\/\/[^/]+)?((\/(page|auth))?\/[^/]*).*/, '$1$2');

/** What may be reported of something that was thrown: of an answer of a server no more than its code. What it gives as its reason may name a person or a medicine. */
export function errorDetails(thrown: unknown): ErrorDetails {
  // What a promise was rejected with arrives wrapped.
  const data = thrown instanceof Error && 'rejection' in thrown ? thrown.rejection : thrown;
  if (!(data instanceof HttpErrorResponse)) return { error: data, extra: {} };

  const message = withoutQuery(data.message);
  const body: unknown = data.error;
  return {
    error: body instanceof Error ? body : (body instanceof ErrorEvent && body.message) || message,
    extra: {
      handler: 'HttpErrorResponseHandler',
      httpErrorResponse: {
        status: data.status,
        message,
        url: withoutQuery(data.url ?? ''),
        code: codeOf(body),
      },
    },
  };
}

const codeOf = (body: unknown): unknown =>
  typeof body === 'object' && body !== null && 'code' in body ? body.code : undefined;
