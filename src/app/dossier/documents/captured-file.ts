/** The file of a document that is still to be described. */
export interface CapturedFile {
  blob: Blob;
  /** A scan has none. */
  fileName?: string;
  /** What the document could be called. */
  name: string;
}

export const MAX_NAME_LENGTH = 50;

/** The name of a file as that of a document, with its extension even when it has to be cut. */
export function toDocumentName(fileName: string): string {
  const extension = /\.\w{1,8}$/.exec(fileName)?.[0] ?? '';
  const base = fileName.slice(0, fileName.length - extension.length);
  // The cut may leave half of an emoji.
  return base.slice(0, MAX_NAME_LENGTH - extension.length).replace(/\p{Surrogate}$/u, '') + extension;
}
