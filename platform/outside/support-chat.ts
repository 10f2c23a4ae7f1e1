/*
 * Greets a user by name in an outside chat once a signature has shown who he is. One route signs
 * the user's id and first name; the chat's script, running in the browser, posts the user it was
 * given to the greeting route, which computes the signature again and compares. Both routes share
 * a key that stays on the server.
 */
import { createHmac, randomBytes } from 'node:crypto';
import { forUsers } from '../accounts/for-users.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';

interface SignedUser {
  readonly id: string;
  readonly firstName: string;
  readonly hash: string;
}

/** Plays the outside chat with the support, which knows a user by the platform's signature alone. */
export function registerSupportChat(outside: Router, { vudo, sessions }: Platform): void {
  // Made anew at each registration and held in memory alone, so signatures from before a restart
  // are answered with 403.
  const key = randomBytes(32);
  // The JSON array keeps the border between the two: `1` with `2A` and `12` with `A` sign
  // differently, though both would join to `12A`.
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
  outside.post('/support/greeting', ({ json }) => {
    const user = json<SignedUser | null>();
    // A visitor without a user posts `null` and gets the general greeting, with no signature
    // needed.
    if (!user) return { text: 'Zdravo! Kako možemo da pomognemo?' };
    if (user.hash !== sign(user.id, user.firstName)) return reply(403, { text: 'Nepoznat korisnik' });
    return { text: `Zdravo, ${user.firstName}! Kako možemo da pomognemo?` };
  });
  outside.get('/support/api/livechat/handshake/widget/:appId', () =>
    reply(200, `(${chatWidget})();`, { 'Content-Type': 'text/javascript; charset=utf-8' }),
  );
}

/**
 * Runs in the page as the chat's script: a window that opens, closes and greets. Its text is sent as it stands
 * here, so it may use nothing from around it.
 */
function chatWidget(): void {
  interface Settings {
    readonly user?: unknown;
  }
  type Call = readonly [command: string, settings?: Settings];
  const page = globalThis as unknown as {
    document: Document;
    sprChatSettings: Settings;
    sprChat: ((...call: Call) => void) & { readonly q?: readonly Call[] };
  };
  const { document } = page;
  // Four steps up from `/support/api/livechat/handshake/widget/` lead to `/support/`, where
  // `greeting` lies. Read at once, as `currentScript` is null in later callbacks.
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
  /** Whoever is told to an open chat is greeted anew, whichever answer comes last. */
  const greet = async () => {
    if (!chat.open) return;
    const greeting = ++greetings;
    const body = JSON.stringify(user ?? null);
    const answer = await fetch(new URL('greeting', folder), { method: 'POST', body });
    const said = ((await answer.json()) as { text: string }).text;
    // If the answer to greeting 1 arrives after greeting 2 has begun, 1 no longer equals the
    // counter and the text is dropped.
    if (greeting === greetings) text.textContent = said;
  };
  // Calls queued before the script loaded; taken now because the next assignment replaces the
  // function that carries them.
  const early = page.sprChat.q ?? [];
  page.sprChat = (command, settings) => {
    if (command === 'open') chat.show();
    if (command === 'close') chat.close();
    // An update without settings clears the user, so the next greeting is the general one.
    if (command === 'update' || command === 'updateUserSettings') user = settings?.user;
    void greet();
  };
  // Replayed in their order, once the window and the real function exist.
  for (const call of early) page.sprChat(...call);
}
