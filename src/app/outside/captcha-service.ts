import { Service, inject } from '@angular/core';
import { type Observable, defer } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { addScript, pageGlobals, withQuery } from './page-elements';

interface Captcha {
  ready(call: () => void): void;
  execute(key: string, options: { readonly action: string }): PromiseLike<string>;
  render(place: HTMLElement, options: Readonly<Record<string, unknown>>): number;
  reset(box: number): void;
}

/** Lets an outside party judge whether a person is at work. Its script comes when first needed. */
@Service()
export class CaptchaService {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** Without a question: the token for what the visitor is about to do; the platform has it checked. */
  execute(action: string): Observable<string> {
    return defer(async () => {
      const key = this.key('recaptchaV3PublicKey');
      const captcha = await this.load(key);
      return captcha.execute(key, { action });
    });
  }

  /** Shows a box to tick and tells its token, or null when that has grown too old. Ends with what empties the box. */
  async render(place: HTMLElement, tell: (token: string | null) => void): Promise<() => void> {
    const sitekey = this.key('recaptchaPublicKey');
    const captcha = await this.load('explicit');
    const expired = () => tell(null);
    const box = captcha.render(place, { sitekey, callback: tell, 'expired-callback': expired });
    return () => captcha.reset(box);
  }

  private key(parameter: string): string {
    const key = this.parameters.getIcParameterValue(parameter);
    if (!key) throw new Error('No captcha is set up');
    return key;
  }

  private load(render: string): Promise<Captcha> {
    return new Promise((resolve, reject) => {
      const host = this.settings.properties?.['outsideHost.captcha'];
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
