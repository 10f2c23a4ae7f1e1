import { type Reply, reply } from './router.ts';

/** Replies with a page that doesn't belong to the client, in a common style. `body` is HTML. */
export function htmlPage(language: string, title: string, body: string, status = 200): Reply {
  const html = `<!doctype html>
<html lang="${escapeHtml(language)}">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>${escapeHtml(title)}</title>
  <style>
    body { max-width: 60ch; margin: 32px auto; padding: 0 16px; background: #fff; color: #10201a; font: 16px/1.5 system-ui }
    .button { display: block; margin: 12px 0; padding: 12px 16px; border: 1px solid #06402d; border-radius: 8px; color: #06402d; font-weight: 600; text-align: center; text-decoration: none }
    button { width: 100%; background: none; font: inherit; cursor: pointer }
    label input { display: block; box-sizing: border-box; width: 100%; margin: 4px 0 12px; padding: 12px; font: inherit }
    label input:is([type=checkbox], [type=radio]) { display: inline; width: auto; margin: 12px 4px 12px 0 }
  </style>
  <h1>${escapeHtml(title)}</h1>
  ${body}
</html>`;
  return htmlReply(html, status);
}

/** Replies with a complete HTML page. */
export const htmlReply = (html: string, status = 200) =>
  reply(status, html, { 'Content-Type': 'text/html; charset=utf-8' });

export const escapeHtml = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');
