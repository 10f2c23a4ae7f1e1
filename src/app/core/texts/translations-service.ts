import { Service, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, ReplaySubject } from 'rxjs';
import type { NonNull } from '../requests/response-operators';
import { pathOf } from '../requests/path-of';
import { RestApi } from '../requests/rest-api';
import { VudoApi } from '../requests/vudo-api';
import { responseOf } from '../session/response-of';
import { LatestResponse } from '../session/latest-response';
import { ParameterUtils } from '../settings/parameter-utils';
import { parsePairs } from '../settings/structured-parameters';

/** The names of a sport in the current language. */
export interface SportRecord {
  readonly sportTypeCode: string;
  readonly name: string;
  readonly shortName?: string | null;
  readonly sortValue: number;
}

type Texts = Readonly<Record<string, string>>;

/** Texts in the current language that change with the offer or the operator's content. */
@Service()
export class TranslationsService {
  /** Page texts for search engines, by page key and suffix. */
  seoTagMap: Texts = {};
  /** Names of the promo tags, by tag id. */
  promoTagMap: Texts = {};
  /** Names of the prize game, by language. */
  readonly mapLanguageAndValue = new Map<string, string>();

  private readonly api = inject(VudoApi);
  private readonly rest = inject(RestApi);
  private readonly translate = inject(TranslateService);
  private readonly parameters = inject(ParameterUtils);

  private readonly sports = signal<ReadonlyMap<string, SportRecord>>(new Map());
  private disclaimers: Texts = {};
  private readonly sportsReady = new ReplaySubject<void>(1);
  private readonly seoReady = new ReplaySubject<void>(1);
  private readonly promoReady = new ReplaySubject<void>(1);
  private readonly disclaimersReady = new ReplaySubject<void>(1);
  private readonly prizeGame = new BehaviorSubject<string | null>(null);
  private readonly seoTags = new LatestResponse<Texts>('the titles of the pages');
  private readonly promoTags = new LatestResponse<Texts>('the promo tags');
  private readonly allDisclaimers = new LatestResponse<Texts>('the disclaimers');
  /** The latest request for the sports. An older response may be in the previous language. */
  private latestSportsRequest: Observable<SportRecord[]> | undefined;

  constructor() {
    this.seoTags.asObservable().subscribe((texts) => {
      this.seoTagMap = texts;
      this.seoReady.next();
    });
    this.promoTags.asObservable().subscribe((texts) => {
      this.promoTagMap = texts;
      this.promoReady.next();
    });
    this.allDisclaimers.asObservable().subscribe((texts) => {
      this.disclaimers = texts;
      this.disclaimersReady.next();
    });
  }

  /** Sports that are missing from the new response keep their previous record. */
  async initializeSports(): Promise<boolean> {
    const request = this.getSports();
    this.latestSportsRequest = request;
    try {
      const sports = await responseOf(request);
      if (this.latestSportsRequest !== request) return true;
      const loaded = sports.map((sport) => [sport.sportTypeCode, sport] as const);
      this.sports.update((previous) => new Map([...previous, ...loaded]));
      this.sportsReady.next();
      return true;
    } catch (error) {
      console.error('Could not load the sports:', error);
      return false;
    }
  }

  initializeSeoTags(): void {
    this.seoTags.poll(this.getSeoTags());
  }

  initializePromoTags(): void {
    if (!this.parameters.getParameterValue('VUDO_PREMATCH_PROMO_TAGS')) return;
    this.promoTags.poll(this.getPromoTags());
  }

  initDisclaimerTranslations(): void {
    this.allDisclaimers.poll(this.getDisclaimerTranslations());
  }

  /**
   * The disclaimers contain all languages, so after a change of language the components only need to read them
   * again.
   */
  reloadDisclaimerTranslations(): void {
    this.disclaimersReady.next();
  }

  /** The instance parameter contains one name per language: "sr:Velika igra#en:Grand game". */
  initializePrizeGame(): void {
    const fallback: string = this.translate.instant('title.competition_contest');
    const names = this.parameters.getIcParameterValue('nameOfPrizeGame');
    for (const [language, name] of parsePairs(names ?? '', '#', ':')) {
      this.mapLanguageAndValue.set(language, name);
    }
    const name = names && this.mapLanguageAndValue.get(this.translate.getCurrentLang() ?? '');
    this.prizeGame.next(name || fallback);
  }

  getSports(): Observable<SportRecord[]> {
    return this.translation('sports');
  }

  getSeoTags(): Observable<Texts> {
    return this.translation('seo');
  }

  getPromoTags(): Observable<Texts> {
    return this.translation('promo');
  }

  getDisclaimerTranslations(): Observable<Texts> {
    const headers = { 'Content-Type': 'application/json; charset=UTF-8' };
    return this.api.get('/getDisclaimerTranslations.json', {}, { headers });
  }

  /** Returns the code if the sport is unknown. */
  getSportName(code: string): string {
    return this.sports().get(code)?.name ?? code;
  }

  getShortName(code: string): string {
    return this.sports().get(code)?.shortName || this.getSportName(code);
  }

  getSportByKey(code: string | null | undefined): SportRecord | undefined {
    return this.sports().get(code ?? '');
  }

  getDisclaimerTranslation(language: string): string {
    return this.disclaimers[language] || this.disclaimers['default'] || '';
  }

  isSportDataReady(): Observable<void> {
    return this.sportsReady.asObservable();
  }

  isSeoDataReady(): Observable<void> {
    return this.seoReady.asObservable();
  }

  isPromoDataReady(): Observable<void> {
    return this.promoReady.asObservable();
  }

  isDisclaimerTranslationsReady(): Observable<void> {
    return this.disclaimersReady.asObservable();
  }

  getPrizeGameObservable(): Observable<string | null> {
    return this.prizeGame.asObservable();
  }

  private translation<T extends NonNull>(subject: string): Observable<T> {
    return this.rest.get(pathOf`/translate/${this.translate.getCurrentLang()}/${subject}`);
  }
}
