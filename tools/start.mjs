// npm start: installs what is missing, starts the world around the app and the app itself.
import { spawn } from 'node:child_process';
import { watch } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const port = Number(process.env.PORT ?? 4200);
const run = (command) =>
  spawn(process.execPath, command.split(' '), { stdio: ['ignore', 'inherit', 'inherit'] });
const watching = 'node_modules/tsx/dist/cli.mjs watch --clear-screen=false --include local/**/*';
const children = [
  run(`${watching} local/main.ts --port ${port}`),
  run(`node_modules/@angular/cli/bin/ng.js serve --port ${port}`),
];

watch('src/app', { recursive: true }, (_event, file) => {
  if (!file?.endsWith('texts.json')) return;
  try {
    prepare();
  } catch (error) {
    console.error(error.message);
  }
});

console.log(`
  Vylo starts on http://localhost:${port}

  Accounts to try, all with the password "Vylo-2026":
${(await accounts()).map(([email, remark]) => `    ${email.padEnd(28)} ${remark}`).join('\n')}

  Ctrl+C stops everything.
`);

async function accounts() {
  const { readFileSync } = await import('node:fs');
  return JSON.parse(readFileSync('local/accounts.json', 'utf8')).map(({ email, remark }) => [email, remark]);
}

let isStopping = false;
function stop(code) {
  if (isStopping) return;
  isStopping = true;
  children.forEach((child) => child.kill());
  process.exit(code);
}
process.on('SIGINT', () => stop(0));
process.on('SIGTERM', () => stop(0));
children.forEach((child) => child.on('exit', (code) => stop(code ?? 1)));
