/*
 * Runs the translations service with a real TranslateService and a fake HTTP backend, so the
 * requested addresses show the language in force at each call. A test typically starts a load,
 * answers or cuts off the pending request, and reads the result through the service's maps,
 * getters and ready signals. The backend, settings and service are shared variables that are
 * assigned again before each test. Settings and texts are in place before the service is injected.
 */
import { type HttpInterceptorFn, provideHttpClient, withInterceptors } from '@angular/common/http';
import {
  HttpTestingController,
  type TestRequest,
  provideHttpClientTesting,
} from '@angular/common/http/testing';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { Subject, takeUntil } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { TranslationsService } from './translations-service';

describe('TranslationsService', () => {
  let http: HttpTestingController;
  let settings: AppSettings;
  let lookup: TranslateService;
  let translations: TranslationsService;

  /** Completes pending requests without a value. */
  const login = new Subject<void>();
  // Sits between the service and the fake backend. When `login` emits, the service sees its
  // request end without an error, a case that a failing `flush` can't produce.
  const cutOff: HttpInterceptorFn = (request, next) => next(request).pipe(takeUntil(login));

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideHttpClient(withInterceptors([cutOff])),
        provideHttpClientTesting(),
      ],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    // The two contexts become the first part of the addresses: `/vudo/` for the disclaimers and
    // `/rest/` for the other texts.
    settings.properties = { context: 'vudo', context_vudo2: 'rest' };
    lookup = TestBed.inject(TranslateService);
    lookup.setTranslation('en', { 'title.competition_contest': 'Prize game' });
    lookup.setTranslation('sr', { 'title.competition_contest': 'Nagradna igra' });
    lookup.use('sr');
    translations = TestBed.inject(TranslationsService);
  });

  const sport = (sportTypeCode: string, name: string, shortName: string | null = null) => ({
    sportTypeCode,
    name,
    shortName,
    sortValue: 1,
  });

  it.each([
    ['fails', (seo: TestRequest) => seo.flush('', { status: 503, statusText: '' })],
    ['is cancelled by a login', () => login.next()],
  ])('keeps the page titles if their request %s, and retries', async (_, fail) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    // The retry waits on a timer, so the clock must be faked before the request fails; advancing
    // it by 1000 ms then triggers the retry.
    vi.useFakeTimers();
    const titles: unknown[] = [];
    // Reading the map inside the callback shows that it is filled before the signal is sent. The
    // failed request must add no entry.
    translations.isSeoDataReady().subscribe(() => titles.push(translations.seoTagMap['home.title']));
    const seo = () => http.expectOne('/rest/translate/sr/seo');
    translations.initializeSeoTags();
    seo().flush({ 'home.title': 'Početna' });
    translations.initializeSeoTags();
    fail(seo());
    expect(translations.seoTagMap['home.title']).toBe('Početna');
    await vi.advanceTimersByTimeAsync(1000);
    seo().flush({ 'home.title': 'Kuća' });
    vi.useRealTimers();
    expect(titles).toEqual(['Početna', 'Kuća']);
  });

  it('keeps sports that are missing from a later response, and returns the code of an unknown sport', async () => {
    const ready = vi.fn();
    // Evaluated before the first load, so the codes are cached. The names appear later only
    // because `getSportName` reads a signal.
    const names = computed(() => ['S', 'TT', 'XX'].map((code) => translations.getSportName(code)));
    expect(names()).toEqual(['S', 'TT', 'XX']);
    const first = translations.initializeSports();
    http
      .expectOne('/rest/translate/sr/sports')
      .flush([sport('S', 'Fudbal'), sport('TT', 'Stoni tenis', 'St. tenis')]);
    expect(await first).toBe(true);
    lookup.use('en');
    const second = translations.initializeSports();
    http.expectOne('/rest/translate/en/sports').flush([sport('S', 'Football')]);
    await second;

    expect(names()).toEqual(['Football', 'Stoni tenis', 'XX']);
    // S has a null short name and falls back to its full name, TT keeps its record from the first
    // response, and XX has no record and yields the code.
    expect(['S', 'TT', 'XX'].map((code) => translations.getShortName(code))).toEqual([
      'Football',
      'St. tenis',
      'XX',
    ]);
    expect(translations.getSportByKey(null)).toBeUndefined();
    // Subscribing after two loads still gives one call, because only the latest ready signal is
    // replayed.
    translations.isSportDataReady().subscribe(ready);
    expect(ready).toHaveBeenCalledOnce();
  });

  it('uses only the response to the latest request', () => {
    translations.initializeSeoTags();
    const old = http.expectOne('/rest/translate/sr/seo');
    lookup.use('en');
    translations.initializeSeoTags();
    http.expectOne('/rest/translate/en/seo').flush({ 'home.title': 'Home' });
    expect(old.cancelled).toBe(true);
    expect(translations.seoTagMap['home.title']).toBe('Home');
  });

  it('requests promo tags only if there are any', () => {
    translations.initializePromoTags();
    http.expectNone('/rest/translate/sr/promo');
    settings.parameterValueMap = { VUDO_PREMATCH_PROMO_TAGS: { value: 'CUP', level: 'ROOT' } };
    translations.initializePromoTags();
    http.expectOne('/rest/translate/sr/promo');
  });

  // Pairs are split at `#` and then at `:`. "sr:Krug" has no English name, so the English text of
  // the title key is used. In "sr:Krug: treći" the part after the second colon is dropped.
  it.each([
    ['sr:Krug#en:Round', 'en', 'Round'],
    ['sr:Krug', 'en', 'Prize game'],
    ['sr:Krug: treći', 'sr', 'Krug'],
    [undefined, 'sr', 'Nagradna igra'],
  ])(
    'with the setting "%s" and the language "%s", names the prize game "%s"',
    (nameOfPrizeGame, language, name) => {
      settings.icParams = { nameOfPrizeGame };
      lookup.use(language);
      translations.initializePrizeGame();
      let shown: string | null = null;
      translations.getPrizeGameObservable().subscribe((value) => (shown = value));
      expect(shown).toBe(name);
    },
  );

  it('returns the default disclaimer if a language has none', async () => {
    expect(translations.getDisclaimerTranslation('en')).toBe('');
    translations.initDisclaimerTranslations();
    http.expectOne('/vudo/getDisclaimerTranslations.json').flush({ default: '18+', sr: 'Od 18', en: '' });
    await vi.waitFor(() => expect(translations.getDisclaimerTranslation('sr')).toBe('Od 18'));
    // An empty text counts as missing, just like the absent mk, so both get the default.
    expect(translations.getDisclaimerTranslation('en')).toBe('18+');
    expect(translations.getDisclaimerTranslation('mk')).toBe('18+');
  });
});
