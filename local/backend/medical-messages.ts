/*
 * Lets a person write to practices and read or delete messages, which are kept as dossier records
 * of their own kind. A practice has to be among the person's messages set before anything can be
 * sent to it, and activating adds it there. Sending checks the request, stores the message and
 * starts a timer, which later stores an answer from the same practice. Both kinds of message go
 * through the same record store, so reading and deleting treat them alike.
 */
import { Hono } from 'hono';
import type {
  MedicalMessageDetail,
  MedicalMessageRequest,
  ReceivedAttachment,
} from '../../src/app/doctors/public/medical-message.ts';
import type { Account } from '../accounts.ts';
import { say } from '../texts.ts';
import { ownDoctorsOf } from './own-doctors.ts';
import { PROVIDERS } from './providers.ts';
import { recordKind, recordsOf } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/** What a message holds besides what the dossier lists of it. */
type Content = Pick<
  MedicalMessageDetail,
  'sentAt' | 'message' | 'hasUnsupportedAttachments' | 'attachments'
> & { subject: string; doctorName: string; direction: MedicalMessageDetail['direction'] };

const QUESTION = {
  de: 'Ihr Termin',
  fr: 'Votre rendez-vous',
  it: 'Il Suo appuntamento',
  en: 'Your appointment',
};
const TEXT = {
  de: 'Guten Tag\n\nBitte kommen Sie nüchtern und bringen Sie Ihre Versichertenkarte mit.\n\nFreundliche Grüsse\nPraxis am See',
  fr: 'Bonjour,\n\nVeuillez venir à jeun et apporter votre carte d’assurance.\n\nMeilleures salutations\nPraxis am See',
  it: 'Buongiorno\n\nLa preghiamo di venire a digiuno e di portare la tessera d’assicurazione.\n\nCordiali saluti\nPraxis am See',
  en: 'Hello\n\nPlease come on an empty stomach and bring your insurance card.\n\nKind regards\nPraxis am See',
};
const ANSWER = {
  de: 'Guten Tag\n\nDanke für Ihre Nachricht. Wir melden uns noch heute bei Ihnen.\n\nFreundliche Grüsse\n#practice#',
  fr: 'Bonjour,\n\nMerci pour votre message. Nous vous contacterons encore aujourd’hui.\n\nMeilleures salutations\n#practice#',
  it: 'Buongiorno\n\nGrazie per il Suo messaggio. La contatteremo ancora oggi.\n\nCordiali saluti\n#practice#',
  en: 'Hello\n\nThank you for your message. We will contact you today.\n\nKind regards\n#practice#',
};

/**
 * Content for a message out of its record and its account: the time is that of the record, the
 * language that of the profile. Messages added below bring only some of these fields; the answer,
 * for one, names no direction.
 */
const messages = recordKind('MEDICAL_MESSAGE', ({ dateTime }, { profile: { language } }): Content => ({
  direction: 'RECEIVED',
  doctorName: 'Praxis am See',
  sentAt: dateTime,
  subject: say(QUESTION, language),
  message: say(TEXT, language),
  hasUnsupportedAttachments: false,
  attachments: [],
}));

/**
 * In milliseconds, counted from the moment a message is sent.
 */
const TIME_TO_ANSWER = 5000;

/** What the dossier calls an entry, and what a message calls it. */
const ATTACHMENT_TYPES: Partial<Record<string, string>> = {
  UPLOADED_MEDICAL_DOCUMENT: 'DOCUMENT_SENT',
  RECEIVED_MEDICAL_DOCUMENT: 'DOCUMENT_RECEIVED',
  ASSESSMENT: 'ASSESSMENT',
};

/** Messages between people and practices. The dossier lists them. */
export function medicalMessages(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/send', async (context) => {
    const account = context.get('account');
    const request = await context.req.json<MedicalMessageRequest>();
    const { providerId, subject, body } = request;
    const practice = PROVIDERS.find(({ id }) => id === providerId)?.organization.name;
    // An unknown provider and a practice that has not been activated get the same 409.
    if (!practice || !ownDoctorsOf(account).messages.has(providerId))
      return refuse(context, 409, 'NOT_ACTIVE');
    // The limits are inclusive: a subject of 255 characters passes, one of 256 does not. Blanks
    // alone count as empty, but the lengths are taken before trimming.
    if (!subject.trim() || subject.length > 255 || !body.trim() || body.length > 1000)
      return refuse(context, 400, 'INVALID_MESSAGE');
    // Comes before anything is stored, so a refused message leaves no record and no answer
    // follows. An empty list is truthy and passes; only undefined means refusal.
    const attachments = attachmentsOf(account, request);
    if (!attachments) return refuse(context, 400, 'UNKNOWN_ATTACHMENT');

    const sent = { direction: 'SENT' as const, doctorName: practice, subject, message: body, attachments };
    messages.add(account, sent);
    // The reply does not wait for the answer. Because of unref the timer does not keep the process
    // alive, so an answer still pending when the process ends is never stored.
    setTimeout(() => answer(account, practice, subject), TIME_TO_ANSWER).unref();
    return context.body(null, 204);
  });

  app.post('/activate', async (context) => {
    const { providerId } = await context.req.json<{ providerId: string }>();
    const practice = PROVIDERS.find(({ id }) => id === providerId);
    // Only whole practices can be activated, not entries with a practitioner. For an unknown id
    // the first half is already true, so practice.practitioner is read only when there is a
    // practice.
    if (!practice?.organization.medicalMessageEnabled || practice.practitioner)
      return refuse(context, 404, 'UNKNOWN_PRACTICE');
    // This is a set, so activating twice changes nothing.
    ownDoctorsOf(context.get('account')).messages.add(providerId);
    return context.body(null, 204);
  });

  app.get('/:id', (context) => {
    const message = messages.find(context.get('account'), context.req.param('id'));
    if (!message) return refuse(context, 404, 'UNKNOWN_MESSAGE');
    // Set before the reply is built, so the client sees read as true even on the first opening.
    message.read = true;
    return context.json(message);
  });
  app.delete('/:id', (context) =>
    messages.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_MESSAGE'),
  );
  return app;
}

/**
 * Runs from the timer, so it uses the language the profile has by then, not the one at sending. A
 * subject "Termin" comes back as "Re: Termin", and the answer starts out unread.
 */
function answer(account: Account, practice: string, subject: string): void {
  const message = say(ANSWER, account.profile.language, { practice });
  const received = { read: false, doctorName: practice, subject: `Re: ${subject}`, message };
  messages.add(account, received);
}

/** Nobody sends what is not in the own dossier. */
function attachmentsOf(
  account: Account,
  { attachments }: MedicalMessageRequest,
): ReceivedAttachment[] | undefined {
  // An attachment counts only if its type has a translation in ATTACHMENT_TYPES and the account
  // has a record with both the same id and the same type.
  const known = attachments.flatMap(({ id, type, name }) => {
    const attachmentType = ATTACHMENT_TYPES[type];
    const isOwn = recordsOf(account).some((record) => record.id === id && record.type === type);
    return attachmentType && isOwn ? [{ id, name, type: attachmentType }] : [];
  });
  // All or nothing: with three attachments asked for and two known, the result is undefined. A
  // message without attachments gives 0 on both sides and therefore an empty list.
  return known.length === attachments.length ? known : undefined;
}
