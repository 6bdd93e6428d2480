// Capacitor's command line wants a newer Node.js than the app does. Where the machine's own is older, npm brings one.
import { execSync } from 'node:child_process';

const isOld = process.versions.node.localeCompare('22', 'en', { numeric: true }) < 0;

export const newerNode = isOld
  ? execSync('npx --yes --prefer-offline --ignore-scripts=false -p node@24 node -p process.execPath', {
      encoding: 'utf8',
    }).trim()
  : process.execPath;
