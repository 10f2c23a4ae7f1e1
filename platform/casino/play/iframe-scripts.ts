import { scriptElement } from '../../http/browser-script.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';

/** Both scripts first send the messages in `first-messages.json`: usually none, but tests use invalid ones. */
const FIRST_MESSAGES_URL = `${EXTERNAL_PATH}/games/first-messages.json`;

declare const pageAround: { sendMessage(message: unknown): void };

/** Runs in the page of a virtual game. Its source is copied there, so it can't use anything outside of itself. */
async function reportLoaded(firstMessagesUrl: string): Promise<void> {
  const messages = (await (await fetch(firstMessagesUrl)).json()) as unknown[];
  for (const message of [...messages, { type: 'contentLoaded' }]) pageAround.sendMessage(message);
}

/** Runs in the page of a game that reports its height. Its source is copied there, too. */
async function reportHeight(firstMessagesUrl: string): Promise<void> {
  const post = (message: unknown) => parent.postMessage(message, '*');
  const main = document.querySelector('main')!;
  const height = () => post({ eventName: 'game_to_iframe', response: main.offsetHeight });
  addEventListener('message', ({ data }) => data?.eventName === 'iframe_to_game' && height());
  for (const message of (await (await fetch(firstMessagesUrl)).json()) as unknown[]) post(message);
  new ResizeObserver(height).observe(main);
}

/** Scripts for providers whose games adjust their height and exchange messages with the surrounding page. */
export const IFRAME_SCRIPTS: Readonly<Record<string, string>> = {
  NS7: `<script src="${EXTERNAL_PATH}/frame-resizer/frame.js"></script>${scriptElement(reportLoaded, FIRST_MESSAGES_URL)}`,
  ELBET: scriptElement(reportHeight, FIRST_MESSAGES_URL),
};
