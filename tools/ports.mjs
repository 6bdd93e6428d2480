// The app takes a port; the world around it listens on the next one.
import { once } from 'node:events';
import { connect } from 'node:net';

/** The one of the two that somebody else has. */
export function findTakenPort(port) {
  return Promise.any(
    [port, port + 1].map(async (wanted) => {
      // Where nobody listens, some machines never answer.
      const signal = AbortSignal.timeout(1000);
      const socket = connect({ port: wanted, host: 'localhost', signal });
      await once(socket, 'connect');
      socket.destroy();
      return wanted;
    }),
  ).catch(() => undefined);
}

/** For tests: several checkouts may run them at the same time. */
export async function findFreePort() {
  let port = 4300 + 10 * (process.pid % 50);
  while (await findTakenPort(port)) port += 10;
  return port;
}
