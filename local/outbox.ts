export interface Message {
  to: string;
  text: string;
  /** The code of an SMS. */
  code?: string;
  /** The link of a mail. */
  link?: string;
}

/** What left the world by SMS or mail, the newest first. */
const messages: Message[] = [];

export function send(message: Message): void {
  messages.unshift(message);
  messages.length = Math.min(messages.length, 500);
  console.log(`\n  To ${message.to}: ${message.text} ${message.code ?? message.link ?? ''}\n`);
}

export const messagesTo = (to: string) => messages.filter((message) => message.to === to);
