import type { Context } from 'hono';
import type { ClientErrorStatusCode } from 'hono/utils/http-status';

/** The answer to a request that cannot be met. */
export const refuse = (context: Context, status: ClientErrorStatusCode, code: string, message?: string) =>
  context.json({ code, message }, status);
