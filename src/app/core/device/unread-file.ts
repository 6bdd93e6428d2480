/** A file that somebody chose. Look at its size first: a film that is read as a whole ends the app. */
export interface UnreadFile {
  name: string;
  mimeType: string;
  /** Bytes. */
  size: number;
  read: () => Promise<Blob>;
}
