import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { after, before, test } from 'node:test';
import { createPlatform } from '../create-platform.ts';

const { server, platform } = createPlatform({ edition: 'korme', client: 'dist/none' });
before(() => new Promise<void>((resolve) => server.listen(0, resolve)));
after(() => server.close());

async function read(path: string) {
  const response = await fetch(`http://localhost:${(server.address() as AddressInfo).port}${path}`);
  return { status: response.status, body: await response.json() };
}

test('returns the names of the sports in each language of the edition', async () => {
  const names = async (language: string) => {
    const { body } = await read(`/restapi/translate/${language}/sports`);
    return body.find((sport: { sportTypeCode: string }) => sport.sportTypeCode === 'BV').name;
  };
  assert.deepEqual(await Promise.all(platform.edition.languages.map(names)), [
    'Odbojka na pijesku',
    'Beach volleyball',
  ]);
});

test('returns texts only for this edition and its languages', async () => {
  const { status, body } = await read('/vudo/translation/korme/sr_ME.json');
  assert.equal(status, 200);
  assert.equal(body['language.sr_ME'], 'Crnogorski');

  for (const path of [
    '/vudo/translation/korrs/sr_ME.json',
    '/vudo/translation/korme/mk.json',
    '/restapi/translate/null/seo',
  ]) {
    assert.equal((await read(path)).status, 404, path);
  }
});
