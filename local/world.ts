import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { backend } from './backend/backend.ts';
import { collector } from './collector.ts';
import { content } from './content/content.ts';
import { control } from './control.ts';
import { failAsTold } from './faults.ts';
import { identity } from './identity/identity.ts';
import { messagesTo } from './outbox.ts';
import { looks } from './page.ts';
import { bookingWidget, bookingWidgetPage } from './partners/booking-widget.ts';
import { doctorChat } from './partners/doctor-chat.ts';
import { emails } from './partners/emails.ts';
import { PHONE_APPS, identityCheck } from './partners/identity-check.ts';
import { teamChat } from './partners/team-chat.ts';
import { videoConsultation } from './partners/video-consultation.ts';
import { pictures } from './pictures.ts';

/** The services that the app speaks to, each under its own path. */
export function world(appPort: number): Hono {
  const appOrigins = [`http://localhost:${appPort}`, `http://127.0.0.1:${appPort}`, ...PHONE_APPS];
  const app = new Hono();
  app.use(
    cors({
      origin: appOrigins,
      allowHeaders: [
        'accept-language',
        'apisessionid',
        'auth0-client',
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
  app.use(failAsTold);
  app.route('/api', backend());
  app.route('/identity', identity(appOrigins));
  app.route('/content', content());
  app.route('/collector', collector());
  app.route('/partners/identity-check', identityCheck(`http://localhost:${appPort}`));
  app.route('/partners/doctor-chat', doctorChat());
  app.route('/partners/emails', emails());
  app.route('/partners/booking-widget', bookingWidgetPage());
  app.route('/widget/api', bookingWidget());
  app.route('/partners/team-chat', teamChat());
  app.route('/partners/video-consultation', videoConsultation());
  app.route('/looks', looks());
  app.route('/pictures', pictures());
  app.route('/control', control());
  app.get('/outbox/:to', (context) => context.json(messagesTo(context.req.param('to'))));
  return app;
}
