import { Hono } from 'hono';
import { home } from './home.ts';

/** The backend: one file for each area of the app. Every request needs the API key. */
export function backend(): Hono {
  const app = new Hono();
  app.use(async (context, next) => {
    if (context.req.header('x-api-key') !== 'local-api-key')
      return context.json({ code: 'INVALID_API_KEY' }, 403);
    return next();
  });
  app.route('/content', home());
  return app;
}
