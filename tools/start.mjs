// npm start: installs what is missing, starts the world around the app and the app itself.
import { spawn } from 'node:child_process';
import { readFileSync, watch } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const port = Number(process.env.PORT ?? 4200);
const run = (command, output = 'inherit') =>
  spawn(process.execPath, command.split(' '), { stdio: ['ignore', output, 'inherit'] });
const watching = 'node_modules/tsx/dist/cli.mjs watch --clear-screen=false --include local/**/*';
const app = run(`node_modules/@angular/cli/bin/ng.js serve --port ${port}`, 'pipe');
const children = [run(`${watching} local/main.ts --port ${port}`), app];

app.stdout.on('data', (output) => {
  process.stdout.write(output);
  // Any earlier, the list of files that Angular prints would push it out of sight.
  if (/Local\b/.test(output)) welcome();
});

prepareAtChanges('src/app', { recursive: true });
prepareAtChanges('tools');

/** Node.js 20 loses sight of a file when another takes its place, as editors and git do: so each change begins anew. */
function prepareAtChanges(folder, options) {
  const watcher = watch(folder, options, (_event, file) => {
    if (!/\b(texts\.json|icons\.tsv)$/.test(file)) return;
    watcher.close();
    prepareAtChanges(folder, options);
    try {
      prepare();
    } catch (error) {
      console.error(error.message);
    }
  });
}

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
