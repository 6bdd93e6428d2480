export const FileConstants = {
  /** The app's own folder in the phone's cache. */
  APP_FILES_DIRECTORY: 'vylo-files',
  MimeType: { PDF: 'application/pdf', ICS: 'text/calendar' },
  /** What the document picker offers, separated by commas. */
  PickerFileType: {
    DOCUMENT: '*/*',
    STRUCTURED: 'application/json,application/xml,text/xml,application/pdf',
  },
  /** Files that other apps may share with this one, by their extension. */
  CONTENT_TYPE_BY_EXTENSION: {
    pdf: 'application/pdf',
    jpg: 'image/jpeg',
    jpeg: 'image/jpeg',
    png: 'image/png',
    heic: 'image/heic',
    gif: 'image/gif',
    webp: 'image/webp',
  } as Readonly<Record<string, string>>,
} as const;
