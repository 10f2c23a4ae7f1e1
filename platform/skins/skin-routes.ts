import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { drawFavicon } from './favicon.ts';
import { skinSheets } from './skin-sheets.ts';

const IMMUTABLE = 'public, max-age=31536000, immutable';

/** The site of the operator's skins: an index page that lists the style sheets, and the icons. */
export function registerSkins(root: Router, { edition }: Platform): void {
  const face = root.withPrefix(edition.instanceParameters['vudo2FaceUrl']!);
  const sheets = skinSheets(edition.properties.instanceCode);
  const links = [...sheets.keys()].map((name) => `<link rel="stylesheet" href="${name}">`);
  const index = `<!doctype html><title>${edition.name}</title>${links.join('')}`;

  face.get('/index.html', () => reply(200, index, { 'Content-Type': 'text/html; charset=utf-8' }));
  face.get('/:sheet.css', ({ params }) => {
    const sheet = sheets.get(`${params['sheet']}.css`);
    if (!sheet) return reply(404, { message: 'There is no such style sheet' });
    return reply(200, sheet, { 'Content-Type': 'text/css; charset=utf-8', 'Cache-Control': IMMUTABLE });
  });
  face.get('/assets/icon/kor/favicon/:name.png', ({ params }) => {
    const size = Number(/-(\d+)x\d+$/.exec(params['name']!)?.[1]);
    if (!(size >= 16 && size <= 180)) return reply(404, { message: 'There is no such icon' });
    return reply(200, drawFavicon(size), { 'Content-Type': 'image/png', 'Cache-Control': IMMUTABLE });
  });
}
