import { Hono } from 'hono';
import { insurersByName } from '../../src/app/profile/public/insurer-registry.ts';
import { send } from '../outbox.ts';
import { say } from '../texts.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/** The bonus programme of one insurer. */
export function strideo(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/send-promotion-code', (context) => {
    const { email, profile } = context.get('account');
    if (profile.basicInsurance?.insurerId !== insurersByName.get('Tessan')?.id)
      return refuse(context, 409, 'NOT_INSURED_HERE');
    send({
      to: email,
      text: say(
        {
          de: 'Ihre strideoPoints warten auf Sie:',
          fr: 'Vos strideoPoints vous attendent :',
          it: 'I Suoi strideoPoints La aspettano:',
          en: 'Your strideoPoints are waiting for you:',
        },
        profile.language,
      ),
      link: 'https://strideo.example/points',
    });
    return context.body(null, 204);
  });
  return app;
}
