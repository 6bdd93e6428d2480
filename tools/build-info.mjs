// Writes which build this is: commit, version and namespace.
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { filesBelow, writeIfChanged } from './files.mjs';

export function writeBuildInfo() {
  const info = {
    gitCommitHash: commitHash(),
    appVersion: JSON.parse(readFileSync('package.json', 'utf8')).version,
    namespace: process.env.VYLO_NAMESPACE ?? 'local',
  };
  const fields = Object.entries(info).map(([key, value]) => `  ${key}: ${JSON.stringify(value)},`);
  writeIfChanged(
    'src/app/core/settings/build-info.ts',
    `// Written by tools/build-info.mjs. Do not edit.\nexport const BuildInfo = {\n${fields.join('\n')}\n} as const;\n`,
  );
}

/** Such as "1a2b3c/", and another one as soon as a text or rule changes. */
export function nameFilesFolder() {
  const hash = createHash('sha256');
  const files = [
    ...filesBelow('src/generated/assets', Boolean),
    ...filesBelow('src/assets/prevention', Boolean),
  ];
  for (const file of files) hash.update(readFileSync(file));
  return `${hash.digest('hex').slice(0, 10)}/`;
}

/** Tells whoever finds a build which settings it carries. */
export function writeEnvironmentName(settings = 'environment.ts') {
  const [, name] = /name: '(.+)'/.exec(readFileSync(`src/app/core/settings/${settings}`, 'utf8'));
  writeIfChanged('src/generated/assets/environment/environment.json', `{ "name": "${name}" }\n`);
}

function commitHash() {
  try {
    return execFileSync('git', ['rev-parse', '--short', 'HEAD'], { stdio: ['ignore', 'pipe', 'ignore'] })
      .toString()
      .trim();
  } catch {
    return 'unknown';
  }
}
