/*
 * Builds the complete HTML page of a running game as one string, with its style and scripts
 * inline. `playPage` puts the texts, first reels and exit link into the markup, and passes credit,
 * stakes and the address for rounds to `playScript` as settings. If the provider has an entry in
 * `IFRAME_SCRIPTS`, the page also gets that script, a list of rounds and a layout whose height
 * follows its content.
 */
import { scriptElement } from '../../http/browser-script.ts';
import { escapeHtml } from '../../http/html-page.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import { translate, localizedText } from '../../texts/localized-text.ts';
import { appearanceOf } from '../pictures/casino-pictures.ts';
import type { Game } from '../games.ts';
import { IFRAME_SCRIPTS } from './iframe-scripts.ts';
import { playScript } from './play-script.ts';
import { type Reels, SYMBOLS } from './slot-machine.ts';

/**
 * The keys `credit`, `win` and `stake` also serve as element ids in the page, so renaming one
 * changes the markup too.
 */
const TEXTS = {
  credit: localizedText('Kredit', 'Credit', 'Кредит'),
  win: localizedText('Dobitak', 'Win', 'Добивка'),
  stake: localizedText('Ulog', 'Stake', 'Влог'),
  less: localizedText('Manji ulog', 'Lower stake', 'Помал влог'),
  more: localizedText('Veći ulog', 'Higher stake', 'Поголем влог'),
  spin: localizedText('Zavrti', 'Spin', 'Заврти'),
  exit: localizedText('Izađi iz igre', 'Leave the game', 'Излези од играта'),
  playMoney: localizedText('Igra za zabavu', 'Play money', 'Игра за забава'),
  rounds: localizedText('Odigrane runde', 'Rounds played', 'Одиграни рунди'),
  repeats: localizedText('Ponavlja se tiket ', 'Repeating the ticket ', 'Се повторува тикетот '),
  notPlayed: localizedText('Igra nije odigrana.', 'The round was not played.', 'Играта не е одиграна.'),
};

/**
 * Everything the page needs to start. Properties that `playPage` doesn't name in its parameter
 * list end up in the script's settings, so a new one is sent to the browser unless it is taken out
 * there.
 */
export interface PlayedGame {
  readonly game: Game;
  readonly language: string;
  readonly isDemo: boolean;
  /**
   * Without an address, the page shows no link for leaving.
   */
  readonly exit: string | null;
  /**
   * Shown until the first round. The outer list holds the reels from left to right, the inner ones
   * their symbols from top to bottom.
   */
  readonly reels: Reels;
  /**
   * Balance when the page is built. It isn't printed in the markup but only handed to the script.
   */
  readonly credit: number;
  readonly stakes: readonly number[];
  /** Address for playing rounds. */
  readonly rounds: string;
}

/** Returns the page of a running game, for any provider. */
export function playPage({ game, language, isDemo, exit, reels, ...state }: PlayedGame): string {
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);
  // `name` is inserted as markup and can be a drawing, as the style for `h1 svg` shows. That's why
  // the heading carries the plain `gameName` as its label.
  const { background, name } = appearanceOf(game);
  // The address has to match the route that serves one drawing for each entry of `SYMBOLS`.
  const picture = (symbol: string) =>
    `<img src="${EXTERNAL_PATH}/games/symbols/${symbol}.svg" alt="${symbol}">`;
  // The `<dd>` is delivered empty; its id is how a script can find it, and `role="status"` lets
  // screen readers announce changes.
  const value = (id: 'credit' | 'win' | 'stake') =>
    `<div><dt>${textOf(id)}</dt><dd id="${id}" role="status"></dd></div>`;
  // Translated here because the script runs in the browser, without access to `TEXTS`.
  const texts = { notPlayed: textOf('notPlayed'), repeats: textOf('repeats') };
  // `state` is what remains of the parameter: `credit`, `stakes` and `rounds`.
  const settings = { ...state, ...texts, symbols: SYMBOLS };
  // `undefined` for providers without such a script. This one value decides on the `grows` class,
  // the list of rounds and the additional script, which belong together: a script that reports the
  // height of `main` needs a height that comes from the content, not from the frame around it.
  const iframeScript = IFRAME_SCRIPTS[game.provider];
  // The scripts follow `main`, so its elements exist when they run. `exit` is escaped because it
  // comes from the request.
  return `<!doctype html>
<html lang="${language}">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>${game.gameName}</title>
  <style>
    :root { --light: ${background[0]}; --middle: ${background[1]}; --dark: ${background[2]} }
    ${STYLE}
  </style>
  <main${iframeScript ? ' class="grows"' : ''}>
    <h1 aria-label="${game.gameName}">${name}</h1>
    ${exit ? `<a href="${escapeHtml(exit)}" aria-label="${textOf('exit')}">×</a>` : ''}
    ${isDemo ? `<p class="play-money">${textOf('playMoney')}</p>` : ''}
    <section id="reels">${reels.map((reel) => `<div>${reel.map(picture).join('')}</div>`).join('')}</section>
    <dl>${value('credit')}${value('win')}${value('stake')}</dl>
    <p id="error" role="alert"></p>
    <footer>
      <button id="less" aria-label="${textOf('less')}">–</button>
      <button id="spin" aria-label="${textOf('spin')}"><svg viewBox="-28 -28 56 56"><path d="M-18 4a19 19 0 1 0 6-16" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"/><path d="M-22-24l3 17l16-5z" fill="#fff"/></svg></button>
      <button id="more" aria-label="${textOf('more')}">+</button>
    </footer>
    ${iframeScript ? `<h2>${textOf('rounds')}</h2><ol id="rounds"></ol>` : ''}
  </main>
  ${scriptElement(playScript, settings)}
  ${iframeScript ?? ''}
</html>`;
}

/**
 * The width of `main` is limited by the height of the window: 1200 × 800 pixels give min(1200,
 * 576) = 576, while 400 × 800 give the full 400. `100dvh` follows `100vh` so that browsers without
 * the newer unit keep the first. The rules with `.grows` override those for `body` and `main` by
 * their higher specificity. The grid has five columns, one for each reel. `won`, `wins` and
 * `turns` don't occur in the initial markup and take effect once a script sets them.
 */
const STYLE = `
    * { box-sizing: border-box; margin: 0 }
    body { height: 100vh; height: 100dvh; overflow: hidden; color: #fff; font: 16px/1.3 system-ui; text-align: center;
      background: repeating-conic-gradient(from 5deg at 50% 18%, #fff3 0 10deg, #0000 10deg 20deg),
        radial-gradient(circle at 50% 30%, var(--light), var(--middle) 45%, var(--dark)) }
    main { position: relative; display: flex; flex-direction: column; justify-content: space-evenly; align-items: center;
      width: min(100vw, 72vh); height: 100%; margin: auto; padding: 8px }
    body:has(.grows) { height: auto; min-height: 100vh; overflow: visible }
    .grows { width: min(100vw, 480px); height: auto; gap: 16px }
    .grows h1 { flex: none; height: 160px }
    h2 { font-size: 14px }
    ol { min-height: 21px; padding: 0; list-style: none; font-variant-numeric: tabular-nums }
    h1 { min-height: 0; flex: 0 1 24vh }
    h1 svg { width: auto; max-width: 100%; height: 100% }
    a { position: absolute; top: 8px; right: 8px; width: 44px; height: 44px; border-radius: 50%; background: #0006;
      color: #fff; font-size: 28px; line-height: 40px; text-decoration: none }
    .play-money { padding: 2px 12px; border-radius: 99px; background: #0006; font-size: 13px }
    #reels { display: grid; grid-template-columns: repeat(5, 1fr); gap: 3px; width: 100%; padding: 8px; border-radius: 14px;
      background: #2a0412; border: 5px solid #f0a014; border-image: none; box-shadow: 0 0 0 1px #a85a06, inset 0 0 0 1px #fff6c2 }
    #reels div { overflow: hidden; border-radius: 6px; background: linear-gradient(#c9a88a, #fff8ea 28% 72%, #c9a88a) }
    #reels img { display: block; width: 100%; padding: 8%; border-radius: 8px }
    #reels.won img { opacity: .55 }
    #reels.won .wins { opacity: 1; background: #ffe28a; box-shadow: inset 0 0 0 3px #f39a12 }
    #reels .turns img { filter: blur(2px); animation: turn .12s linear infinite }
    @keyframes turn { from { transform: translateY(-60%) } to { transform: translateY(60%) } }
    @media (prefers-reduced-motion: reduce) { #reels .turns img { animation: none } }
    dl { display: flex; width: 100% }
    dl div { flex: 1 }
    dt { color: #f4dcc0; font-size: 11px; text-transform: uppercase }
    dd { font-size: 17px; font-weight: 700; font-variant-numeric: tabular-nums }
    #win { color: #ffd45a }
    #error { min-height: 21px }
    footer { display: flex; align-items: center; gap: 32px }
    button { width: 52px; height: 52px; border: 2px solid #ffd45a99; border-radius: 50%; background: #0006; color: #fff; font-size: 28px; cursor: pointer }
    button:disabled { opacity: .5; cursor: default }
    button:focus-visible, a:focus-visible { outline: 3px solid #fff; outline-offset: 2px }
    #spin { width: 104px; height: 104px; border: 9px solid #ffcf52; background: linear-gradient(#f8b42a, #c2600a); box-shadow: 0 6px #6b2c02 }
    #spin svg { display: block; width: 100% }`;
