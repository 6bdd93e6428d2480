// npm start: installs what is missing, starts the world around the app and the app itself.
import { spawn } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';
import { findTakenPort } from './ports.mjs';

const port = Number(process.argv[2] ?? process.env.PORT ?? 4200);
const taken = await findTakenPort(port);
if (taken) {
  console.error(`Port ${taken} is taken. npm start ${port + 200} takes another.`);
  process.exit(1);
}

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const run = (command, output = 'inherit') =>
  spawn(process.execPath, command.split(' '), { stdio: ['ignore', output, 'inherit'] });
const watching = 'node_modules/tsx/dist/cli.mjs watch --clear-screen=false --include';
const app = run(`node_modules/@angular/cli/bin/ng.js serve --port ${port}`, 'pipe');
const children = [
  run(`${watching} local/**/* local/main.ts --port ${port}`),
  run(`${watching} src/app/**/texts.json --include tools/icons.tsv tools/prepare.mjs`),
  app,
];

app.stdout.on('data', (output) => {
  process.stdout.write(output);
  // Any earlier, the list of files that Angular prints would push it out of sight.
  if (/Local\b/.test(output)) welcome();
});

function welcome() {
  const accounts = JSON.parse(readFileSync('local/accounts.json', 'utf8'));
  console.log(`
  Vylo runs on http://localhost:${port}

  Accounts to try, all with the password "Vylo-2026":
${accounts.map(({ email, remark }) => `    ${email.padEnd(28)} ${remark}`).join('\n')}

  Ctrl+C stops everything.
`);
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
