import type { AddressInfo } from 'node:net';
import { after, afterEach, before } from 'node:test';
import { createPlatform } from '../create-platform.ts';
import type { EditionCode } from '../editions/edition.ts';

/** Starts a platform for one test file, and returns functions that send requests to it as a user. */
export function startTestPlatform(edition: EditionCode = 'korrs') {
  const { server, platform } = createPlatform({ edition, client: 'dist/none' });
  const addressOf = (path: string) => `http://localhost:${(server.address() as AddressInfo).port}${path}`;
  /** Sends a POST request if there is a body, otherwise a GET request. */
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
