import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { SiteInfoMessage } from './site-info-message';
import { TranslationFileLoader } from './translation-file-loader';

const FILE = '/vudo/translation/korrs/sr.json';

describe('SiteInfoMessage', () => {
  let http: HttpTestingController;
  let settings: AppSettings;
  let lookup: TranslateService;
  let info: SiteInfoMessage;
  let shown: string[];

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService({ loader: provideTranslateLoader(TranslationFileLoader) }),
        provideHttpClient(),
        provideHttpClientTesting(),
      ],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo', instanceCode: 'korrs' };
    lookup = TestBed.inject(TranslateService);
    lookup.use('sr');
    http.expectOne(FILE).flush({ siteInfoMessage: 'Staro', 'global.back': 'Nazad' });
    info = TestBed.inject(SiteInfoMessage);
    shown = [];
    info.siteInfoMessageChanged().subscribe((text) => shown.push(text));
    info.init();
  });
  afterEach(() => vi.useRealTimers());

  it('reloads the texts after the delay and publishes the new message', async () => {
    info.handleReloadTranslations(1000);
    await vi.advanceTimersByTimeAsync(999);
    http.expectNone(FILE);
    await vi.advanceTimersByTimeAsync(1);
    http.expectOne(FILE).flush({ siteInfoMessage: 'Novo' });
    await vi.advanceTimersByTimeAsync(0);
    expect(shown).toEqual(['Staro', 'Novo']);
  });

  it('keeps the current texts while new ones load and if that fails', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    info.handleReloadTranslations(0);
    await vi.advanceTimersByTimeAsync(0);
    expect(lookup.instant('global.back')).toBe('Nazad');
    http.expectOne(FILE).flush(null, { status: 503, statusText: 'Unavailable' });
    await vi.advanceTimersByTimeAsync(0);
    expect(lookup.instant('global.back')).toBe('Nazad');
    expect(shown).toEqual(['Staro']);
  });

  it('hides a closed message until its time is over, then shows it again', () => {
    info.closeMessage(true);
    expect(info.getShowInfoMessage()).toBe(false);
    info.checkInfoMessage();
    expect(info.getShowInfoMessage()).toBe(false);
    vi.advanceTimersByTime(300001);
    info.checkInfoMessage();
    expect(info.getShowInfoMessage()).toBe(true);
    expect(localStorage.getItem('info-message-closed')).toBeNull();
  });

  it('uses the end time set by the platform, and shows the message if the stored value is invalid', () => {
    settings.icParams = { infoMessageTtl: String(Date.now() + 5000) };
    info.closeMessage(true);
    vi.advanceTimersByTime(5001);
    info.checkInfoMessage();
    expect(info.getShowInfoMessage()).toBe(true);

    localStorage.setItem('info-message-closed', '{');
    info.checkInfoMessage();
    expect(info.getShowInfoMessage()).toBe(true);
  });
});
