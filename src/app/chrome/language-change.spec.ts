import { TestBed } from '@angular/core/testing';
import {
  TranslateLoader,
  TranslateService,
  type TranslationObject,
  provideTranslateService,
} from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { OverlayService } from '../core/overlays/overlay-service';
import { ApplicationReload } from '../core/start/application-reload';
import { TranslationsService } from '../core/texts/translations-service';
import { LanguageChange } from './language-change';

describe('LanguageChange', () => {
  const reload = vi.fn();
  const toast = vi.fn();
  let files: Record<string, Subject<TranslationObject>>;
  let change: LanguageChange;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'warn').mockReturnValue();
    files = { en: new Subject(), mk: new Subject() };
    const texts = { reloadDisclaimerTranslations: vi.fn(), initializeSeoTags: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: TranslateLoader, useValue: { getTranslation: (language: string) => files[language] } },
        { provide: TranslationsService, useValue: texts },
        { provide: ApplicationReload, useValue: { reload } },
        { provide: OverlayService, useValue: { toast } },
      ],
    });
    const lookup = TestBed.inject(TranslateService);
    lookup.setTranslation('sr', { a: 'a' });
    lookup.use('sr');
    change = TestBed.inject(LanguageChange);
  });

  const arrive = (language: string) => {
    files[language]!.next({ a: language });
    files[language]!.complete();
  };

  it('reloads the application when the texts of the new language are loaded', async () => {
    const done = change.switchTo('en');
    expect(reload).not.toHaveBeenCalled();
    arrive('en');
    await done;
    expect(reload).toHaveBeenCalledExactlyOnceWith('en');
    expect(localStorage.getItem('lang')).toBe('en');
  });

  it('keeps the language and shows an error if the new texts fail to load', async () => {
    const done = change.switchTo('en');
    files['en']!.error(new Error('offline'));
    await done;
    expect(toast).toHaveBeenCalledOnce();
    expect(reload).not.toHaveBeenCalled();
    expect(localStorage.getItem('lang')).toBeNull();
  });

  it('applies only the last choice', async () => {
    const choices = [change.switchTo('en'), change.switchTo('mk')];
    arrive('mk');
    arrive('en');
    await Promise.all(choices);
    expect(reload).toHaveBeenCalledExactlyOnceWith('mk');
  });

  it('keeps the language if the user switches back before the new texts load', async () => {
    const choices = [change.switchTo('en'), change.switchTo('sr')];
    arrive('en');
    await Promise.all(choices);
    expect(reload).not.toHaveBeenCalled();
    expect(TestBed.inject(TranslateService).getCurrentLang()).toBe('sr');
  });
});
