// Writes the files that the build needs and git does not keep: texts, icons, countries, insurers, build identity.
import { pathToFileURL } from 'node:url';
import { writeBuildInfo, writeEnvironmentName } from './build-info.mjs';
import { writeCountries } from './countries.mjs';
import { writeIcons } from './icons.mjs';
import { writeInsurers } from './insurers.mjs';
import { writeTexts } from './texts.mjs';

export function prepare() {
  writeTexts();
  writeIcons();
  writeCountries();
  writeInsurers();
  writeBuildInfo();
  writeEnvironmentName();
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) prepare();
