// npm test: installs what is missing, then lint, types, unit tests, a production build and the journeys.
import { spawn } from 'node:child_process';
import { installWhatIsMissing } from './install.mjs';

const started = Date.now();
installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const ng = 'node_modules/@angular/cli/bin/ng.js';
const steps = {
  format: [
    'node_modules/prettier/bin/prettier.cjs',
    '--check',
    '--log-level',
    'warn',
    ...cacheIn('prettier'),
    '.',
  ],
  lint: ['node_modules/eslint/bin/eslint.js', ...cacheIn('eslint'), '.'],
  circles: ['tools/check-circles.mjs'],
  types: ['node_modules/typescript/bin/tsc', '-p', 'tsconfig.node.json'],
  tools: [
    '--import',
    'tsx',
    '--test',
    '--test-reporter',
    'spec',
    'tools/phones.test.ts',
    'tools/keys.test.mjs',
  ],
  build: ['tools/build.mjs', 'journeys'],
  unit: [ng, 'test', '--watch', 'false', '--progress', 'false'],
  // What passes only at the second go is listed as flaky, and holds nobody up.
  journeys: ['node_modules/@playwright/test/cli.js', 'test', '--retries', '1'],
};

// All that one core does at its own pace goes side by side; the journeys want the whole machine, and the build.
const { journeys, ...others } = steps;
const passed = await Promise.all(Object.entries(others).map(run));
if (passed.includes(false) || !(await run(['journeys', journeys]))) process.exit(1);
console.log(`\nAll green after ${Math.round((Date.now() - started) / 1000)} seconds.`);

function cacheIn(name) {
  return ['--cache', '--cache-location', `.angular/${name}`];
}

function run([name, command]) {
  return new Promise((resolve) => {
    const child = spawn(process.execPath, command, { env: { ...process.env, NO_COLOR: '1' } });
    const lines = [];
    child.stdout.on('data', (data) => lines.push(data));
    child.stderr.on('data', (data) => lines.push(data));
    child.on('exit', (code) => {
      console.log(`\n=== ${name}: ${code === 0 ? 'passed' : 'FAILED'} ===`);
      process.stdout.write(Buffer.concat(lines));
      resolve(code === 0);
    });
  });
}
