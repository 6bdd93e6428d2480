// Writes the insurers as a data file, for those who read them from outside the app.
import { require as load } from 'tsx/cjs/api';
import { writeIfChanged } from './files.mjs';

export function writeInsurers() {
  const { insurers } = load('../src/app/profile/public/insurer-registry.ts', import.meta.url);
  writeIfChanged('src/generated/assets/insurers.json', `${JSON.stringify(insurers, null, 2)}\n`);
}
