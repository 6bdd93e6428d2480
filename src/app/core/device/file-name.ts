const MAX_LENGTH = 100;

/**
 * A name that every file system takes and that stays in its folder. Documents are named by doctors and other
 * apps, so a name may hold anything; screens go on showing the original.
 */
export function toFileName(name: string): string {
  const clean = name
    .normalize('NFC')
    // eslint-disable-next-line no-control-regex -- control characters are what has to go
    .replace(/[\u0000-\u001f\u007f/\\:*?"<>|]+/g, '_')
    .replace(/^[.\s]+/, '')
    .trim();
  const extension = /\.\w{1,8}$/.exec(clean)?.[0] ?? '';
  const base = clean.slice(0, clean.length - extension.length).slice(0, MAX_LENGTH - extension.length);
  return (base || 'document') + extension;
}
