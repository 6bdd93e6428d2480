// The app takes a port; the world around it listens on the next one.
import { randomInt } from 'node:crypto';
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

/** For tests: several checkouts may look for one in the same second, and take it seconds later. */
export async function findFreePort() {
  const port = randomInt(11_000, 32_000);
  return (await findTakenPort(port)) ? findFreePort() : port;
}
