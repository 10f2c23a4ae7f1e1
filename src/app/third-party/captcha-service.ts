import { Service, inject } from '@angular/core';
import { type Observable, defer } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { addScript, pageGlobals, withQuery } from './page-elements';

interface Captcha {
  ready(call: () => void): void;
  execute(key: string, options: { readonly action: string }): PromiseLike<string>;
  render(container: HTMLElement, options: Readonly<Record<string, unknown>>): number;
  reset(box: number): void;
}

/** Checks with a third-party captcha that the user is a person. Its script is loaded on first use. */
@Service()
export class CaptchaService {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** Invisible check. Returns a token for the given action, which the platform verifies. */
  execute(action: string): Observable<string> {
    return defer(async () => {
      const key = this.key('recaptchaV3PublicKey');
      const captcha = await this.load(key);
      return captcha.execute(key, { action });
    });
  }

  /**
   * Renders a checkbox. Calls `onToken` with the token when the user ticks it, and with null when the token
   * expires. Returns a function that resets the checkbox.
   */
  async render(container: HTMLElement, onToken: (token: string | null) => void): Promise<() => void> {
    const sitekey = this.key('recaptchaPublicKey');
    const captcha = await this.load('explicit');
    const expired = () => onToken(null);
    const box = captcha.render(container, { sitekey, callback: onToken, 'expired-callback': expired });
    return () => captcha.reset(box);
  }

  private key(parameter: string): string {
    const key = this.parameters.getIcParameterValue(parameter);
    if (!key) throw new Error('No captcha is set up');
    return key;
  }

  private load(render: string): Promise<Captcha> {
    return new Promise((resolve, reject) => {
      const host = this.settings.properties?.['thirdPartyHost.captcha'];
      if (!host) throw new Error('No captcha is set up');
      const address = withQuery(`${host}/recaptcha/api.js`, { render });
      const onLoad = () => {
        const captcha = pageGlobals()['grecaptcha'] as Captcha;
        captcha.ready(() => resolve(captcha));
      };
      addScript(address, { onLoad, onError: () => reject(new Error('The captcha did not load')) });
    });
  }
}
