import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { decodeJwt } from 'jose';
import type { MiddlewareHandler } from 'hono';
import { findAccountById } from './accounts.ts';

/** What goes wrong, and for which requests. */
export interface Fault {
  /** The address holds this text, such as "api/profile/profiles". */
  path: string;
  method?: string;
  /** Only for requests with this person's token: journeys share one world. */
  email?: string;
  /** Answer with this status and body, never answer, or cut the line. */
  status?: number;
  body?: unknown;
  hang?: boolean;
  disconnect?: boolean;
  /** How often; for ever when absent. */
  times?: number;
}

let faults: Fault[] = [];

export const addFault = (fault: Fault) => faults.push({ ...fault });
export const removeFaults = (email?: string) =>
  (faults = email ? faults.filter((fault) => fault.email !== email) : []);

export const failAsTold: MiddlewareHandler<{ Bindings: HttpBindings }> = async (context, next) => {
  const { method, url } = context.req;
  const email = emailOf(context.req.header('authorization'));
  const fault = faults.find(
    (each) =>
      url.includes(each.path) &&
      (each.method ?? method) === method &&
      (each.email ?? email) === email &&
      each.times !== 0,
  );
  if (!fault || new URL(url).pathname.startsWith('/control')) return next();
  if (fault.times) fault.times--;
  if (fault.hang) return new Promise<Response>(() => undefined);
  if (fault.disconnect) {
    context.env.incoming.socket.destroy();
    return RESPONSE_ALREADY_SENT;
  }
  return Response.json(fault.body ?? {}, { status: fault.status ?? 500 });
};

function emailOf(authorization = ''): string | undefined {
  try {
    return findAccountById(decodeJwt(authorization.replace('Bearer ', '')).sub)?.email;
  } catch {
    return undefined;
  }
}
