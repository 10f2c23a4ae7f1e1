/*
 * Creates the platform's server, waits until it listens and hands back its address with a function
 * that shuts it down.
 */
import type { AddressInfo } from 'node:net';
import { type PlatformOptions, createPlatform } from '../platform/create-platform.ts';

/** Starts a local platform with the built client on a free port. */
export async function startPlatform(options: Partial<PlatformOptions> = {}) {
  const { server, platform } = createPlatform({
    edition: 'korrs',
    client: 'dist/client/browser',
    ...options,
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  return {
    server,
    platform,
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    stopPlatform() {
      // An open connection, such as a browser's, would keep close() from completing.
      server.closeAllConnections();
      server.close();
    },
  };
}
