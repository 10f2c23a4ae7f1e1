export interface SiteGame {
  readonly id: number;
  readonly name: string;
  readonly picture: string;
  /** URL of the game, or `null` if the user is not logged in. */
  readonly address: string | null;
}

interface Settings {
  /**
   * `true` for the redesigned site. It is as high as its content, and relies on the surrounding page for full
   * screen and scrolling, which the older site handles itself.
   */
  readonly isEasit: boolean;
  readonly provider: string;
  readonly category: string;
  readonly games: readonly SiteGame[];
  /** Game to open at the start. */
  readonly wanted: number | null;
  readonly closeName: string;
}

/**
 * Runs in the iframe of an external casino. Sent to the browser as source text, so it must not use anything
 * outside of this function.
 */
export function siteScript({ isEasit, provider, category, games, wanted, closeName }: Settings): void {
  const retry = 200;
  const find = (selector: string) => document.querySelector<HTMLElement>(selector)!;
  const send = (type: string, more: object = {}) => parent.postMessage({ type, ...more }, '*');
  const [shelf, top] = [find('main'), find('#top')];
  let viewport: { readonly scrollTop: number; readonly viewportHeight: number } | null = null;

  const sendHeight = () => {
    const height = find('dialog') ? viewport?.viewportHeight : shelf.offsetHeight;
    if (isEasit && height) send('l2p.contentChange', { height });
  };
  const logIn = (gameId?: number) => send(isEasit ? 'l2p.loginButtonClick' : 'login', { gameId });

  const play = ({ id, name, picture, address }: SiteGame) => {
    if (!address) return logIn(id);
    const before = viewport?.scrollTop ?? 0;
    const about = { forReal: true, gameName: name };
    const frame = Object.assign(document.createElement('iframe'), { src: address, title: name });
    const close = Object.assign(document.createElement('button'), { textContent: '×', ariaLabel: closeName });
    const dialog = document.createElement('dialog');
    dialog.append(frame, close);
    dialog.open = true;
    document.body.append(dialog);
    if (isEasit) {
      const game = { gameId: id, gameCategory: category, gameImage: picture, gameProviderId: provider };
      send('l2p.enableFullscreen');
      send('l2p.gameStart', { ...about, ...game });
      sendHeight();
    }
    close.onclick = () => {
      dialog.remove();
      if (!isEasit) return;
      send('l2p.disableFullscreen');
      send('l2p.gameEnd', about);
      sendHeight();
      send('l2p.scrollTo', { top: before });
    };
  };

  for (const [i, tile] of [...document.querySelectorAll<HTMLElement>('.game')].entries()) {
    tile.onclick = () => play(games[i]!);
  }
  for (const button of document.querySelectorAll<HTMLElement>('.log-in')) button.onclick = () => logIn();
  for (const button of document.querySelectorAll<HTMLElement>('.register')) {
    button.onclick = () => send(isEasit ? 'l2p.registerButtonClick' : 'registration');
  }
  top.onclick = () => send('l2p.scrollTo', { top: 0 });

  const begin = () => {
    new ResizeObserver(sendHeight).observe(shelf);
    const game = games.find(({ id }) => id === wanted);
    if (game) play(game);
  };
  onmessage = ({ data }) => {
    if (!String(data?.type).startsWith('p2l.')) return;
    const isFirst = !viewport;
    viewport = { ...viewport, ...data };
    // The surrounding page scrolls, not the iframe, so move the button along with it.
    const { scrollTop, viewportHeight } = viewport!;
    top.hidden = scrollTop < viewportHeight / 2;
    top.style.top = `${scrollTop + viewportHeight - 160}px`;
    if (isFirst) begin();
    else if (find('dialog')) sendHeight();
  };

  const start = async () => {
    const response = await fetch('../first-messages.json');
    for (const message of (await response.json()) as unknown[]) parent.postMessage(message, '*');
    if (!isEasit) return begin();
    // Repeat the request until the surrounding page is ready to answer it.
    const asking = setInterval(() => {
      if (viewport) clearInterval(asking);
      else send('l2p.getViewportDetails');
    }, retry);
  };
  void start();
}
