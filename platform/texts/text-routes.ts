import { readFile } from 'node:fs/promises';
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

const FOLDER = new URL('./languages/', import.meta.url);

export function registerTexts({ vudo, edition }: Platform): void {
  vudo.get('/translation/:edition/:language.json', async ({ params }) => {
    const { edition: code, language } = params;
    if (code !== edition.properties.instanceCode || !edition.languages.includes(language!)) {
      return reply(404, { message: `No texts for ${code} in ${language}` });
    }
    return JSON.parse(await readFile(new URL(`${language}.json`, FOLDER), 'utf8'));
  });
}
