import { Service, inject } from '@angular/core';
import { type Observable, defer } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { addScript, pageGlobals, withQuery } from './page-elements';

interface Captcha {
  ready(call: () => void): void;
  execute(key: string, options: { readonly action: string }): PromiseLike<string>;
}

/** Lets an outside party judge, without a question, whether a person is at work. Its script comes when first needed. */
@Service()
export class CaptchaService {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** The token for what the visitor is about to do; the platform has it checked. */
  execute(action: string): Observable<string> {
    return defer(async () => {
      const key = this.parameters.getIcParameterValue('recaptchaV3PublicKey');
      const host = this.settings.properties?.['outsideHost.captcha'];
      if (!key || !host) throw new Error('No captcha is set up');
      const captcha = await this.load(withQuery(`${host}/recaptcha/api.js`, { render: key }));
      return captcha.execute(key, { action });
    });
  }

  private load(address: string): Promise<Captcha> {
    return new Promise((resolve, reject) => {
      const onLoad = () => {
        const captcha = pageGlobals()['grecaptcha'] as Captcha;
        captcha.ready(() => resolve(captcha));
      };
      addScript(address, { onLoad, onError: () => reject(new Error('The captcha did not load')) });
    });
  }
}
