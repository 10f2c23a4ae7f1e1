/*
 * Renders the whole document of an external casino: heading, login state, game tiles, styles and
 * an inline script. The HTML is static, and `siteScript` adds all behaviour in the browser by
 * looking up the classes and IDs written here. Markup and script therefore have to change
 * together. `sitePage` takes the section, language and player for itself and passes the remaining
 * settings on to the script.
 */
import { scriptElement } from '../../http/browser-script.ts';
import { escapeHtml } from '../../http/html-page.ts';
import { translate, localizedText } from '../../texts/localized-text.ts';
import { type SiteGame, siteScript } from './site-script.ts';

/**
 * The key order matters: `casino-sites.ts` uses the index of a section to choose which games it
 * shows.
 */
export const SECTIONS = {
  slots: localizedText('Slot igre', 'Slot games', 'Слот игри'),
  live: localizedText('Kazino uživo', 'Live casino', 'Казино во живо'),
  bonus: localizedText('Kupi bonus', 'Buy a bonus', 'Купи бонус'),
};
const WORDS = {
  greeting: localizedText('Srećno, ', 'Good luck, ', 'Со среќа, '),
  logIn: localizedText('Prijavi se', 'Log in', 'Најави се'),
  register: localizedText('Registruj se', 'Register', 'Регистрирај се'),
  sports: localizedText('Klađenje', 'Betting', 'Обложување'),
  top: localizedText('Na vrh', 'To the top', 'На врв'),
  close: localizedText('Zatvori igru', 'Close the game', 'Затвори ја играта'),
};

export interface Site {
  /**
   * Omits the link back to betting, and makes the script use the `l2p.` messages for login and
   * registration.
   */
  readonly isEasit: boolean;
  readonly section: keyof typeof SECTIONS;
  readonly language: string;
  /** First name of the logged-in user, or `null`. */
  readonly player: string | null;
  readonly provider: string;
  /**
   * Shown in this order; the script finds the game of a tile by its position.
   */
  readonly games: readonly SiteGame[];
  /**
   * ID of a game to open at once. With `null`, or an ID that is not in `games`, the page just
   * shows the tiles.
   */
  readonly wanted: number | null;
}

/** Builds a page of an external casino, for an iframe or a page of its own. */
export function sitePage({ section, language, player, ...settings }: Site): string {
  const textOf = (name: keyof typeof WORDS) => translate(WORDS[name], language);
  const title = translate(SECTIONS[section], language);
  // A tile carries no game ID. The script pairs the first `.game` element with `games[0]` and so
  // on, so there must be exactly one such element per game, in the same order.
  const tiles = settings.games.map(
    ({ name, picture }) =>
      `<button class="game"><img src="${picture}" alt="${name}" loading="lazy"></button>`,
  );
  // The name comes from the user's account, so it is escaped. The script attaches its handlers by
  // the classes `log-in` and `register`; for a logged-in user it finds neither.
  const visitor = player
    ? `<span>${textOf('greeting')}${escapeHtml(player)}!</span>`
    : `<button class="log-in">${textOf('logIn')}</button><button class="register">${textOf('register')}</button>`;
  return `<!doctype html>
<html lang="${language}">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>${title}</title>
  <style>${STYLE}</style>
  <main>
    <header>${settings.isEasit ? '' : `<a href="/" target="_top">‹ ${textOf('sports')}</a>`}<h1>${title}</h1>${visitor}</header>
    <section>${tiles.join('')}</section>
  </main>
  <button id="top" hidden>${textOf('top')}</button>
  ${scriptElement(siteScript, { ...settings, category: section, closeName: textOf('close') })}
</html>`;
}

/**
 * The `[hidden]` rule needs `!important`, or a `display` set elsewhere could show hidden elements.
 * `#top` is positioned absolutely because the script moves it by setting `top`, and the `dialog`
 * rules lift the browser's default size limits so that a game fills the whole frame.
 */
const STYLE = `
    * { box-sizing: border-box; margin: 0 }
    [hidden] { display: none !important }
    body { background: #101010; color: #fff; font: 15px/1.3 system-ui }
    main { max-width: 1280px; margin: auto; padding: 12px }
    header { display: flex; flex-wrap: wrap; align-items: center; gap: 8px; padding-bottom: 12px }
    h1 { flex: 1; font-size: 20px }
    a { color: #ffd45a; text-decoration: none; line-height: 44px }
    button { border: 0; cursor: pointer; font: inherit }
    header button, #top { min-height: 44px; padding: 0 16px; border-radius: 8px; background: #333; color: #fff }
    header .register { background: #f5b335; color: #2a1c00; font-weight: 700 }
    section { display: grid; grid-template-columns: repeat(auto-fill, minmax(min(30%, 150px), 1fr)); gap: 8px }
    .game { padding: 0; border-radius: 10px; overflow: hidden; background: #222; aspect-ratio: 3 / 4 }
    .game img { display: block; width: 100%; height: 100%; object-fit: cover }
    #top { position: absolute; right: 12px; box-shadow: 0 2px 12px #000 }
    dialog { position: fixed; inset: 0; width: 100%; max-width: none; height: 100%; max-height: none; padding: 0; border: 0; background: #000 }
    dialog iframe { display: block; width: 100%; height: 100%; border: 0 }
    dialog button { position: absolute; top: 8px; left: 8px; width: 44px; height: 44px; border-radius: 50%; background: #000a; color: #fff; font-size: 28px }
    :focus-visible { outline: 3px solid #fff; outline-offset: 2px }`;
