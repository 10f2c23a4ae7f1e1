import { readFileSync, readdirSync } from 'node:fs';
import { htmlReply } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { skinSheets } from './skin-sheets.ts';

const FAVICONS = new URL('./favicons/', import.meta.url);
const IMMUTABLE = 'public, max-age=31536000, immutable';

/** The site of the operator's skins: an index page that lists the style sheets, and the icons. */
export function registerSkins(root: Router, { edition }: Platform): void {
  const face = root.withPrefix(edition.instanceParameters['vudo2FaceUrl']!);
  const sheets = skinSheets(edition.properties.instanceCode);
  const links = [...sheets.keys()].map((name) => `<link rel="stylesheet" href="${name}">`);
  const index = `<!doctype html><title>${edition.name}</title>${links.join('')}`;

  face.get('/index.html', () => htmlReply(index));
  face.get('/:sheet.css', ({ params }) => {
    const sheet = sheets.get(`${params['sheet']}.css`);
    if (!sheet) return reply(404, { message: 'There is no such style sheet' });
    return reply(200, sheet, { 'Content-Type': 'text/css; charset=utf-8', 'Cache-Control': IMMUTABLE });
  });
  for (const file of readdirSync(FAVICONS)) {
    const icon = readFileSync(new URL(file, FAVICONS));
    face.get(`/assets/icon/kor/favicon/${file}`, () =>
      reply(200, icon, { 'Content-Type': 'image/png', 'Cache-Control': IMMUTABLE }),
    );
  }
}
