import { Hono } from 'hono';

interface Message {
  text?: unknown;
  blocks?: { text?: { text?: string } }[];
}

/** The developers' chat, which shows whatever is posted to its secret address. */
export const teamChat = () =>
  new Hono().post('/', async (context) => {
    const message = read(await context.req.text());
    if (!message) return context.text('invalid_payload', 400);
    if (typeof message.text !== 'string' || !message.text) return context.text('no_text', 400);
    const lines = message.blocks?.map(({ text }) => text?.text) ?? [message.text];
    console.log(`\n  To the team: ${lines.join(' ')}\n`);
    return context.text('ok');
  });

function read(body: string): Message | undefined {
  try {
    const message: unknown = JSON.parse(body);
    return typeof message === 'object' && message !== null ? message : undefined;
  } catch {
    return undefined;
  }
}
