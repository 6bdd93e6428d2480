/*
 * Serves an account's medical documents over HTTP: listing, uploading, reading, editing and
 * deleting them. Three record kinds are joined into one list, and a lookup by id goes through that
 * same list. Uploaded bytes live apart from the records in a WeakMap, so the list goes out without
 * them, and reading a single document returns them as base64. An upload is checked in store before
 * a record is added, and a structured one must also yield vaccinations.
 */
import { TZDate } from '@date-fns/tz';
import { type Context, Hono } from 'hono';
import type { MedicalDocumentWithFile, Vaccination } from '../../src/app/dossier/public/medical-document.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import { FileConstants } from '../../src/app/core/device/file-constants.ts';
import type { Account } from '../accounts.ts';
import { textPdf } from '../pdf.ts';
import { say } from '../texts.ts';
import { toEntry } from './dossier.ts';
import { type HealthRecord, recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const REPORT = { de: 'Arztbericht', fr: 'Rapport médical', it: 'Rapporto medico', en: 'Medical report' };
const RECORD = {
  de: 'Impfausweis',
  fr: 'Carnet de vaccination',
  it: 'Libretto delle vaccinazioni',
  en: 'Vaccination record',
};
const TETANUS = { de: 'Starrkrampf', fr: 'Tétanos', it: 'Tetano', en: 'Tetanus' };
const MEASLES = { de: 'Masern', fr: 'Rougeole', it: 'Morbillo', en: 'Measles' };

/**
 * Shared by the three kinds below. The issue date is the calendar day in Zurich, not in UTC:
 * TZDate prints local time with its offset, so 2026-01-09T23:30:00Z becomes
 * 2026-01-10T00:30:00.000+01:00 and is cut to 2026-01-10.
 */
const details = ({ dateTime }: HealthRecord, { profile }: Account) => ({
  name: say(REPORT, profile.language),
  doctor: 'Praxis am See',
  subjectName: [profile.firstName, profile.lastName].join(' '),
  issued: new TZDate(dateTime, 'Europe/Zurich').toISOString().slice(0, 10),
  size: 1200,
  contentType: 'application/pdf',
  fileName: 'document.pdf',
});

/** What people add, what they are sent, and what machines can read. */
const uploaded = recordKind('UPLOADED_MEDICAL_DOCUMENT', (record, account) => ({
  ...details(record, account),
  source: 'USER',
}));
const received = recordKind('RECEIVED_MEDICAL_DOCUMENT', (record, account) => ({
  ...details(record, account),
  source: 'KURAVO',
}));
const structured = recordKind('STRUCTURED_DOCUMENT', (record, account) => ({
  ...details(record, account),
  name: say(RECORD, account.profile.language),
  structuredType: 'VACCINATION_RECORD',
  source: 'USER',
}));
const KINDS = [uploaded, received, structured];

const findDocument = (account: Account, id: string) =>
  KINDS.flatMap((kind) => kind.of(account)).find((document) => document.id === id);

/** The files themselves. Samples have one as soon as somebody looks at it. */
const files = new WeakMap<HealthRecord, Uint8Array>();

export function documents(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/', (context) => {
    const account = context.get('account');
    return context.json(KINDS.flatMap((kind) => kind.of(account)).map((each) => toEntry(account, each)));
  });
  app.post('/', store);
  app.get('/:id', (context) => {
    const account = context.get('account');
    const document = findDocument(account, context.req.param('id'));
    if (!document) return refuse(context, 404, 'UNKNOWN_DOCUMENT');
    document.read = true;
    // A document without stored bytes gets a PDF made from its current name, doctor and issue
    // date. It isn't put into files, so each read makes it anew.
    const file =
      files.get(document) ?? textPdf(document.name, [document.doctor ?? '', document.issued ?? '']);
    return context.json({
      ...toEntry(account, document),
      file: Buffer.from(file).toString('base64'),
      vaccinations: document.structuredType ? vaccinationsIn(account, file) : undefined,
    } satisfies MedicalDocumentWithFile);
  });
  app.patch('/:id', async (context) => {
    const document = findDocument(context.get('account'), context.req.param('id'));
    if (!document) return refuse(context, 404, 'UNKNOWN_DOCUMENT');
    const { documentName, doctorName, issued, subjectName } =
      await context.req.json<Partial<Record<string, string>>>();
    // The name is held apart from these, because a document from any source may be renamed, while
    // these fields can change only where the source is USER.
    const rest = { doctor: doctorName, issued, subjectName };
    const changes = Object.fromEntries(Object.entries(rest).filter(([, value]) => value !== undefined));
    // Comes before anything is written, so a request that mixes a new name with a new doctor on a
    // received document is refused as a whole and the old name stays.
    if (document.source !== 'USER' && Object.keys(changes).length > 0)
      return refuse(context, 400, 'NOT_YOURS');
    // An empty or missing name adds nothing here, so a document can't lose its name this way.
    Object.assign(document, changes, documentName && { name: documentName });
    return context.body(null, 204);
  });
  app.delete('/:id', (context) =>
    KINDS.some((kind) => kind.remove(context.get('account'), context.req.param('id')))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_DOCUMENT'),
  );
  return app;
}

const { PickerFileType, CONTENT_TYPE_BY_EXTENSION } = FileConstants;
const STRUCTURED_TYPES = PickerFileType.STRUCTURED.split(',');
const ACCEPTED_TYPES = Object.values(CONTENT_TYPE_BY_EXTENSION);
const SOURCES = ['CAMERA', 'IMAGE', 'DOCUMENT', 'STRUCTURED', 'SCAN', 'SHARE'];

async function store(context: Context<Signed>) {
  const account = context.get('account');
  const { file, fileType, ...texts } = await context.req.parseBody();
  const { name, contentType, doctor, subjectName, issued } = texts as Partial<Record<string, string>>;
  // Name, type and source come as form fields beside the file. A missing fileType turns into the
  // text "undefined", which isn't among the sources, so it is refused as well.
  if (!(file instanceof File) || !name || !contentType || !SOURCES.includes(String(fileType)))
    return refuse(context, 400, 'INVALID_DOCUMENT');
  // A file of exactly maxFileSize still passes.
  if (file.size > environment.dossier.upload.maxFileSize) return refuse(context, 413, 'TOO_LARGE');
  const isStructured = fileType === 'STRUCTURED';
  if (!(isStructured ? STRUCTURED_TYPES : ACCEPTED_TYPES).includes(contentType)) {
    const message = `Trying to store document with invalid content type: ${contentType}`;
    return refuse(context, 400, 'INVALID_CONTENT_TYPE', message);
  }
  const content = new Uint8Array(await file.arrayBuffer());
  // Parsing here only tells whether the content can be read; the result is dropped, and a later
  // read parses the stored bytes again. An empty list of vaccinations counts as readable.
  if (isStructured && !vaccinationsIn(account, content)) return refuse(context, 400, 'UNREADABLE');

  const about = { name, contentType, doctor, subjectName, issued, size: file.size, fileName: file.name };
  const document = (isStructured ? structured : uploaded).add(account, about);
  // The key is the record object that add returned. The bytes can be collected together with it,
  // and a lookup needs that same object, not a copy.
  files.set(document, content);
  return context.json(toEntry(account, document), 201);
}

/** A PDF is taken to hold the same two; JSON holds what it says. Nothing else can be read. */
function vaccinationsIn({ profile }: Account, file: Uint8Array): Vaccination[] | undefined {
  // latin1 turns each byte into one character, so the check for the PDF mark works on binary
  // content. JSON is decoded again below as UTF-8, since latin1 would turn "ü" into two
  // characters.
  const text = Buffer.from(file).toString('latin1');
  if (text.startsWith('%PDF')) {
    return [
      { date: '2019-05-14', vaccine: 'Boostrix', diseases: [say(TETANUS, profile.language)] },
      { date: '2008-09-02', vaccine: 'Priorix', diseases: [say(MEASLES, profile.language)] },
    ];
  }
  try {
    // Invalid JSON and a bare null both throw here and end as undefined; an object without
    // vaccinations gives undefined without throwing.
    return (JSON.parse(Buffer.from(file).toString()) as { vaccinations?: Vaccination[] }).vaccinations;
  } catch {
    return undefined;
  }
}
