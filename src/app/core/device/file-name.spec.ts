import { toFileName } from './file-name';

describe('names of files', () => {
  it.each([
    ['Befund.pdf', 'Befund.pdf'],
    ['Bericht 12/2025.pdf', 'Bericht 12_2025.pdf'],
    ['../../databases/store.db', '_.._databases_store.db'],
    ['.htaccess', 'htaccess'],
    ['a\u0000b\nc.png', 'a_b_c.png'],
    ['Radiologie: "Knie" <links>', 'Radiologie_ _Knie_ _links_'],
    ['.pdf', 'pdf'],
    ['', 'document'],
    ['/', '_'],
    [`${'ä'.repeat(300)}.pdf`, `${'ä'.repeat(96)}.pdf`],
  ])('%j becomes %j', (name, expected) => {
    expect(toFileName(name)).toBe(expected);
  });
});
