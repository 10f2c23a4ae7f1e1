import { OUTSIDE } from '../../outside/party-settings.ts';

/** Both scripts first send the messages in `first-words.json`: usually none, but tests use invalid ones. */
const FIRST_WORDS = `${OUTSIDE}/games/first-words.json`;

declare const pageAround: { sendMessage(message: unknown): void };

/** Runs in the page of a virtual game. Its source is copied there, so it can't use anything outside of itself. */
async function tellLoaded(firstWords: string): Promise<void> {
  const words = (await (await fetch(firstWords)).json()) as unknown[];
  for (const message of [...words, { type: 'contentLoaded' }]) pageAround.sendMessage(message);
}

/** Runs in the page of a game that reports its height. Its source is copied there, too. */
async function tellHeight(firstWords: string): Promise<void> {
  const tell = (message: unknown) => parent.postMessage(message, '*');
  const main = document.querySelector('main')!;
  const height = () => tell({ eventName: 'game_to_iframe', response: main.offsetHeight });
  addEventListener('message', ({ data }) => data?.eventName === 'iframe_to_game' && height());
  for (const word of (await (await fetch(firstWords)).json()) as unknown[]) tell(word);
  new ResizeObserver(height).observe(main);
}

const call = (script: (firstWords: string) => void) => `<script>(${script})('${FIRST_WORDS}')</script>`;

/** Scripts for providers whose games adjust their height and exchange messages with the surrounding page. */
export const FRAME_TALK: Readonly<Record<string, string>> = {
  NS7: `<script src="${OUTSIDE}/frame-resizer/frame.js"></script>${call(tellLoaded)}`,
  ELBET: call(tellHeight),
};
