import { Hono } from 'hono';

interface Event {
  user: string | undefined;
  schema: string;
  data: unknown;
  context: unknown[];
}

const events: Event[] = [];

/** The analytics collector. What arrived can be read at /events, or only what holds a text: /events?with=… */
export const collector = () =>
  new Hono()
    .post('/com.snowplowanalytics.snowplow/tp2', async (context) => {
      const { schema, data } = await context.req.json<{ schema?: string; data?: Record<string, string>[] }>();
      if (!schema?.includes('/payload_data/') || !Array.isArray(data))
        return context.text('bad payload', 400);
      events.push(...data.map(toEvent));
      events.splice(0, events.length - 2000);
      return context.text('ok');
    })
    .get('/events', (context) => {
      const wanted = context.req.query('with') ?? '';
      return context.json(events.filter((event) => JSON.stringify(event).includes(wanted)));
    });

/** Unpacks the tracker's envelopes: an event within an event, and its context beside it. */
function toEvent({ uid, ue_px, ue_pr, cx, co }: Record<string, string>): Event {
  const { data: event } = unpack(ue_px, ue_pr) as { data?: { schema?: string; data?: unknown } };
  const { data: context } = unpack(cx, co) as { data?: unknown[] };
  return { user: uid, schema: event?.schema ?? '', data: event?.data, context: context ?? [] };
}

const unpack = (encoded?: string, plain?: string): unknown =>
  JSON.parse(encoded ? Buffer.from(encoded, 'base64url').toString() : (plain ?? '{}'));
