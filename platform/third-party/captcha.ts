import { randomUUID } from 'node:crypto';
import { scriptReply } from '../http/browser-script.ts';
import type { Router } from '../http/router.ts';

/** Lifetime of a token in ms. */
const TOKEN_LIFETIME = 120_000;

/** The captcha provider from the platform's point of view: issues tokens and checks them. */
export class Captcha {
  private readonly tokens = new Map<string, { readonly action: string; readonly until: number }>();

  issue(action: string): string {
    const token = randomUUID();
    this.tokens.set(token, { action, until: Date.now() + TOKEN_LIFETIME });
    return token;
  }

  /**
   * Returns whether the token was issued for this action and is still unused and valid. Tokens of the checkbox
   * are valid for any action.
   */
  redeem(token: string | null, action: string): boolean {
    const issued = this.tokens.get(token ?? '');
    this.tokens.delete(token ?? '');
    return !!issued && issued.until > Date.now() && ['box', action].includes(issued.action);
  }

  reset(): void {
    this.tokens.clear();
  }
}

export function registerCaptcha(external: Router, captcha: Captcha): void {
  external.get('/captcha/recaptcha/api.js', () => scriptReply(captchaScript, TOKEN_LIFETIME));
  external.get('/captcha/token', ({ query }) => captcha.issue(query.get('action') ?? 'box'));
}

/**
 * Runs in the page as the provider's script. Everyone who ticks the box or sends a form counts as a person. Sent
 * to the browser as source text, so it must not use anything outside of this function.
 */
function captchaScript(lifetime: number): void {
  interface Box {
    readonly callback: (token: string) => void;
    readonly 'expired-callback': () => void;
  }
  const tokens = new URL('../token', (document.currentScript as HTMLScriptElement).src);
  const ask = async (action: string): Promise<string> =>
    (await fetch(`${tokens}?action=${encodeURIComponent(action)}`)).text();
  const resets: (() => void)[] = [];

  const grecaptcha = {
    ready: (call: () => void) => call(),
    execute: (_key: string, { action }: { action: string }) => ask(action),
    render(container: HTMLElement, box: Box) {
      const tick = Object.assign(document.createElement('input'), { type: 'checkbox' });
      const label = document.createElement('label');
      label.className = 'qz-check';
      label.append(tick, document.documentElement.lang === 'en' ? 'I am not a robot' : 'Nisam robot');
      container.append(label);
      let end: ReturnType<typeof setTimeout>;
      tick.onchange = async () => {
        tick.disabled = true;
        box.callback(await ask('box'));
        end = setTimeout(box['expired-callback'], lifetime);
      };
      resets.push(() => {
        clearTimeout(end);
        tick.checked = tick.disabled = false;
      });
      return resets.length - 1;
    },
    reset: (i: number) => resets[i]!(),
  };
  Object.assign(window, { grecaptcha });
}
