import { OUTSIDE } from '../../outside/party-settings.ts';

/** Both say first what `first-words.json` answers, so that a fault of that address has them talk nonsense. */
const FIRST_WORDS = `${OUTSIDE}/games/first-words.json`;

declare const pageAround: { sendMessage(message: unknown): void };

/** Runs in the page of a virtual game. Uses nothing from around it. */
async function tellLoaded(firstWords: string): Promise<void> {
  const words = (await (await fetch(firstWords)).json()) as unknown[];
  for (const message of [...words, { type: 'contentLoaded' }]) pageAround.sendMessage(message);
}

/** Runs in the page of a game that says itself how high it is. Uses nothing from around it. */
async function tellHeight(firstWords: string): Promise<void> {
  const tell = (message: unknown) => parent.postMessage(message, '*');
  const main = document.querySelector('main')!;
  const height = () => tell({ eventName: 'game_to_iframe', response: main.offsetHeight });
  addEventListener('message', ({ data }) => data?.eventName === 'iframe_to_game' && height());
  for (const word of (await (await fetch(firstWords)).json()) as unknown[]) tell(word);
  new ResizeObserver(height).observe(main);
}

const call = (script: (firstWords: string) => void) => `<script>(${script})('${FIRST_WORDS}')</script>`;

/** The providers whose games are as high as they like and talk with the page around them. */
export const FRAME_TALK: Readonly<Record<string, string>> = {
  NS7: `<script src="${OUTSIDE}/frame-resizer/frame.js"></script>${call(tellLoaded)}`,
  ELBET: call(tellHeight),
};
