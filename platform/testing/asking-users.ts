import type { AddressInfo } from 'node:net';
import { after, afterEach, before } from 'node:test';
import { createPlatform } from '../create-platform.ts';
import type { EditionCode } from '../editions/edition.ts';

/** A platform for one file of tests, which ask it as its users do. */
export function askingUsers(edition: EditionCode = 'korrs') {
  const { server, platform } = createPlatform({ edition, client: 'dist/none' });
  const addressOf = (path: string) => `http://localhost:${(server.address() as AddressInfo).port}${path}`;
  /** With a body it is a post. */
  const send = async (path: string, body?: URLSearchParams | string, headers?: Record<string, string>) =>
    (await fetch(addressOf(path), { headers, ...(body !== undefined && { method: 'POST', body }) })).json();
  const steer = (path: string, body: unknown = {}) => send(`/steering/${path}`, JSON.stringify(body));
  before(() => new Promise<void>((resolve) => server.listen(0, resolve)));
  afterEach(() => steer('reset'));
  after(() => server.close());
  return {
    platform,
    addressOf,
    steer,
    ask(username: string, path: string, body?: URLSearchParams | string) {
      const { token } = platform.sessions.open(platform.accounts.byUsername(username)!, false);
      return send(`/vudo${path}`, body, { 'x-auth-token': token });
    },
  };
}
