import { createHmac, randomBytes } from 'node:crypto';
import { forUsers } from '../accounts/for-users.ts';
import { scriptReply } from '../http/browser-script.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

interface SignedUser {
  readonly id: string;
  readonly firstName: string;
  readonly hash: string;
}

/** Stands in for the external support chat, which only accepts users with the platform's signature. */
export function registerSupportChat(external: Router, { vudo, sessions }: Platform): void {
  const key = randomBytes(32);
  const sign = (id: string, firstName: string) =>
    createHmac('sha256', key)
      .update(JSON.stringify([id, firstName]))
      .digest('hex');

  vudo.get(
    '/sprinklr/getUserWithHMAC.json',
    forUsers(sessions, ({ info }): SignedUser => {
      const firstName = String(info['firstname']);
      return { id: info.uuid, firstName, hash: sign(info.uuid, firstName) };
    }),
  );
  external.post('/support/greeting', ({ json }) => {
    const user = json<SignedUser | null>();
    if (!user) return { text: 'Zdravo! Kako možemo da pomognemo?' };
    if (user.hash !== sign(user.id, user.firstName)) return reply(403, { text: 'Nepoznat korisnik' });
    return { text: `Zdravo, ${user.firstName}! Kako možemo da pomognemo?` };
  });
  external.get('/support/api/livechat/handshake/widget/:appId', () => scriptReply(chatWidget));
}

/**
 * Runs in the page as the chat's script: a window that opens, closes and shows a greeting. Sent to the browser
 * as source text, so it must not use anything outside of this function.
 */
function chatWidget(): void {
  interface Settings {
    readonly user?: unknown;
  }
  type Call = readonly [command: string, settings?: Settings];
  const page = window as unknown as {
    sprChatSettings: Settings;
    sprChat: ((...call: Call) => void) & { readonly q?: readonly Call[] };
  };
  const folder = new URL('../../../../', (document.currentScript as HTMLScriptElement).src);
  const chat = document.createElement('dialog');
  chat.ariaLabel = 'Chat';
  chat.style.cssText =
    'position: fixed; inset: auto 16px 16px auto; z-index: 9999; margin: 0; width: 280px; border: 0; border-radius: 12px; padding: 16px; box-shadow: 0 8px 24px #0006';
  const text = document.createElement('p');
  const close = document.createElement('button');
  close.textContent = '×';
  close.ariaLabel = 'Zatvori razgovor';
  close.onclick = () => chat.close();
  chat.append(close, text);
  document.body.append(chat);

  let { user } = page.sprChatSettings;
  let greetings = 0;
  /** Updates the greeting of an open chat when its user changes. Only the response to the last request counts. */
  const greet = async () => {
    if (!chat.open) return;
    const greeting = ++greetings;
    const body = JSON.stringify(user ?? null);
    const response = await fetch(new URL('greeting', folder), { method: 'POST', body });
    const said = ((await response.json()) as { text: string }).text;
    if (greeting === greetings) text.textContent = said;
  };
  const early = page.sprChat.q ?? [];
  page.sprChat = (command, settings) => {
    if (command === 'open') chat.show();
    if (command === 'close') chat.close();
    if (command === 'update' || command === 'updateUserSettings') user = settings?.user;
    void greet();
  };
  for (const call of early) page.sprChat(...call);
}
