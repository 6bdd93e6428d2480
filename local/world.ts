import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { backend } from './backend/backend.ts';

/** The services that the app speaks to, each under its own path. */
export function world(appPort: number): Hono {
  const app = new Hono();
  app.use(
    cors({
      origin: [`http://localhost:${appPort}`, `http://127.0.0.1:${appPort}`],
      allowHeaders: [
        'accept-language',
        'apisessionid',
        'authorization',
        'baggage',
        'content-type',
        'sentry-trace',
        'x-api-key',
        'x-app-version',
      ],
      allowMethods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
      credentials: true,
      maxAge: 600,
    }),
  );
  app.route('/api', backend());
  return app;
}
