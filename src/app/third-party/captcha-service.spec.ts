import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { CaptchaService } from './captcha-service';
import { pageGlobals } from './page-elements';

describe('CaptchaService', () => {
  let captcha: CaptchaService;
  const script = () => document.querySelector('script[src="/captcha/recaptcha/api.js?render=site%20key"]')!;

  beforeEach(() => {
    const settings = TestBed.inject(AppSettings);
    settings.icParams = { recaptchaV3PublicKey: 'site key' };
    settings.properties = { 'thirdPartyHost.captcha': '/captcha' };
    captcha = TestBed.inject(CaptchaService);
    pageGlobals()['grecaptcha'] = {
      ready: (call: () => void) => setTimeout(call),
      execute: async (key: string, { action }: { action: string }) => `${action} with ${key}`,
    };
  });
  afterEach(() => delete pageGlobals()['grecaptcha']);

  it('rejects if the script fails to load, and loads it again on the next call', async () => {
    const failed = firstValueFrom(captcha.execute('registration'));
    script().dispatchEvent(new Event('error'));
    await expect(failed).rejects.toThrow('did not load');

    const tokens = ['registration', 'transfer'].map((action) => firstValueFrom(captcha.execute(action)));
    script().dispatchEvent(new Event('load'));
    expect(await Promise.all(tokens)).toEqual(['registration with site key', 'transfer with site key']);
  });

  it('passes on the token of a ticked box, and null when the token expires', async () => {
    TestBed.inject(AppSettings).icParams = { recaptchaPublicKey: 'box key' };
    const [render, reset] = [vi.fn(() => 1), vi.fn()];
    pageGlobals()['grecaptcha'] = {
      ready: (call: () => void) => call(),
      render,
      reset,
    };
    const container = document.createElement('div');
    const onToken = vi.fn();
    const rendered = captcha.render(container, onToken);
    document.querySelector('script[src$="render=explicit"]')!.dispatchEvent(new Event('load'));
    const empty = await rendered;
    const [, box] = render.mock.lastCall as never as [unknown, Record<string, (token?: string) => void>];
    expect(box['sitekey']).toBe('box key');
    box['callback']!('token');
    box['expired-callback']!();
    expect(onToken.mock.calls).toEqual([['token'], [null]]);
    empty();
    expect(reset).toHaveBeenCalledWith(1);
  });

  it('rejects at once if the operator has no captcha', async () => {
    TestBed.inject(AppSettings).icParams = {};
    await expect(firstValueFrom(captcha.execute('registration'))).rejects.toThrow('No captcha');
  });
});
