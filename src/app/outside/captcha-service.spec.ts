import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { CaptchaService } from './captcha-service';
import { pageGlobals } from './page-elements';

describe('CaptchaService', () => {
  let captcha: CaptchaService;
  const script = () => document.querySelector('script[src="/captcha/recaptcha/api.js?render=site%20key"]')!;

  beforeEach(() => {
    const settings = TestBed.inject(AppSettings);
    settings.icParams = { recaptchaV3PublicKey: 'site key' };
    settings.properties = { 'outsideHost.captcha': '/captcha' };
    captcha = TestBed.inject(CaptchaService);
    pageGlobals()['grecaptcha'] = {
      ready: (call: () => void) => setTimeout(call),
      execute: async (key: string, { action }: { action: string }) => `${action} with ${key}`,
    };
  });
  afterEach(() => delete pageGlobals()['grecaptcha']);

  it('fails when the script does not come, and asks for it again', async () => {
    const failed = firstValueFrom(captcha.execute('registration'));
    script().dispatchEvent(new Event('error'));
    await expect(failed).rejects.toThrow('did not load');

    const tokens = ['registration', 'transfer'].map((action) => firstValueFrom(captcha.execute(action)));
    script().dispatchEvent(new Event('load'));
    expect(await Promise.all(tokens)).toEqual(['registration with site key', 'transfer with site key']);
  });

  it('fails at once where the operator has none', async () => {
    TestBed.inject(AppSettings).icParams = {};
    await expect(firstValueFrom(captcha.execute('registration'))).rejects.toThrow('No captcha');
  });
});
