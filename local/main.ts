/**
 * Everything outside the app, on one machine and in memory: it forgets all when it stops.
 * `--port` is where the app runs; the world listens one port above. `--app FOLDER` serves a built app, too.
 */
import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';
import { appServer } from './app-server.ts';
import { world } from './world.ts';

const { values } = parseArgs({
  options: { port: { type: 'string', default: '4200' }, app: { type: 'string' } },
});
const appPort = Number(values.port);

serve({ fetch: world(appPort).fetch, hostname: '127.0.0.1', port: appPort + 1 });
if (values.app) serve({ fetch: appServer(values.app).fetch, port: appPort });
console.log(`The world around the app listens on http://127.0.0.1:${appPort + 1}`);
