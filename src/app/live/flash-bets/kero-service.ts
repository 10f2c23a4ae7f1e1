import { Service, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import {
  BehaviorSubject,
  type Observable,
  combineLatest,
  debounceTime,
  distinctUntilChanged,
  filter,
  map,
  of,
  switchMap,
} from 'rxjs';
import { ProvidersService } from '../../casino/games/providers-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { FirstScreen } from '../../core/start/first-screen';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { addScript } from '../../outside/page-elements';
import { type KeroEventsMap, countEvents, countMarkets, parseSportMap, readEventsMap } from './kero-events';
import { partnerLanguage } from './partner-language';

/** The providers are asked for again with every login and every push command. */
const QUIET = 500;

/** Knows which matches the partner for flash bets offers; null until he has said so. */
@Service()
export class KeroService {
  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);
  private readonly translate = inject(TranslateService);
  private readonly firstScreen = inject(FirstScreen);
  private readonly scriptUrl = this.parameters.getIcParameterValue('kero.scriptUrl');
  private readonly bannerScriptUrl = this.parameters.getIcParameterValue('kero.bannerScriptUrl');
  private readonly partnerName = this.parameters.getIcParameterValue('kero.partnerName');
  private readonly sportMap = parseSportMap(this.parameters.getIcParameterValue('kero.sportMap'));

  private readonly scriptReady = new BehaviorSubject(false);
  private readonly prematchEvents = new BehaviorSubject<KeroEventsMap | null>(null);
  private readonly liveEvents = new BehaviorSubject<KeroEventsMap | null>(null);
  private readonly marketCounts = new BehaviorSubject<ReadonlyMap<string, number> | null>(null);
  private readonly latestMarketCounts = toSignal(this.marketCounts);
  private readonly areProvidersReady = toSignal(this.providers.isProvidersDataReady());
  private banner?: { readonly element: HTMLElement; readonly end: AbortController };

  initialize(): void {
    this.isEnabledAsObservable()
      .pipe(
        filter(Boolean),
        debounceTime(QUIET),
        switchMap(() => this.firstScreen.stands()),
      )
      .subscribe(() => {
        this.loadWidgetScript();
        this.showBanner();
      });
  }

  /** Once is enough; a script that did not arrive is asked for again. */
  loadWidgetScript(): void {
    if (this.scriptUrl && !this.scriptReady.value) {
      addScript(this.scriptUrl, { place: 'body end', onLoad: () => this.scriptReady.next(true) });
    }
  }

  isEnabled(): boolean {
    return !!this.scriptUrl && !!this.partnerName && this.providers.isEnableProvider('KEROBET');
  }

  isEnabledAsObservable(): Observable<boolean> {
    return this.providers.isProvidersDataReady().pipe(map((isReady) => isReady && this.isEnabled()));
  }

  areEventsAvailableObservable(): Observable<boolean> {
    const counts = [this.getPrematchEventsCountAsObservable(), this.getLiveEventsCountAsObservable()];
    const hasSome = combineLatest(counts).pipe(map((latest) => latest.some((count) => !!count)));
    return this.isEnabledAsObservable().pipe(
      switchMap((isEnabled) => (isEnabled ? hasSome : of(false))),
      distinctUntilChanged(),
    );
  }

  /** The partner may have some, of a sport or at all, but has not reported yet. */
  areEventsAwaited(sportCode?: string): boolean {
    const mayBeEnabled = !this.areProvidersReady() || this.isEnabled();
    return (
      !!this.scriptUrl &&
      !!this.partnerName &&
      !!this.bannerScriptUrl &&
      mayBeEnabled &&
      (!sportCode || !!this.getKeroSport(sportCode)) &&
      !this.latestMarketCounts()
    );
  }

  /** True once the partner's widget can be put into a page. */
  isScriptReadyAsObservable(): Observable<boolean> {
    return this.scriptReady.asObservable();
  }

  getPrematchEventsMapAsObservable(): Observable<KeroEventsMap | null> {
    return this.prematchEvents.asObservable();
  }

  getPrematchEventsUpdatedAsObservable(): Observable<KeroEventsMap | null> {
    return this.prematchEvents.asObservable();
  }

  getLiveEventsMapAsObservable(): Observable<KeroEventsMap | null> {
    return this.liveEvents.asObservable();
  }

  getLiveEventsUpdatedAsObservable(): Observable<KeroEventsMap | null> {
    return this.liveEvents.asObservable();
  }

  getPrematchEventsCountAsObservable(): Observable<number | null> {
    return this.prematchEvents.pipe(map((events) => events && countEvents(events)));
  }

  getLiveEventsCountAsObservable(): Observable<number | null> {
    return this.liveEvents.pipe(map((events) => events && countEvents(events)));
  }

  /** Undefined while the partner knows nothing of the match; he may also know it and have no markets now. */
  getNumberOfMarkets(liveHeader: LiveHeader): number | undefined {
    return this.latestMarketCounts()?.get(this.getMatchId(liveHeader) ?? '');
  }

  getNumberOfMarketsAsObservable(matchId: string | undefined): Observable<number | undefined> {
    return this.marketCounts.pipe(
      map((counts) => counts?.get(matchId ?? '')),
      distinctUntilChanged(),
    );
  }

  /** The match as the partner knows it. */
  getMatchId(liveHeader: LiveHeader | null | undefined): string | undefined {
    return liveHeader?.brMatchId ? String(liveHeader.brMatchId) : undefined;
  }

  /** The partner's name of a sport. */
  getKeroSport(sportCode: string): string | undefined {
    return this.sportMap.get(sportCode);
  }

  /** A new language needs a new banner; the old one must not go on reporting. */
  private showBanner(): void {
    if (!this.bannerScriptUrl) return;
    this.banner?.end.abort();
    this.banner?.element.remove();

    const element = document.createElement('kero-banner');
    const end = new AbortController();
    const config = {
      ...(this.partnerName && { partner_name: this.partnerName }),
      lang: partnerLanguage(this.translate.getCurrentLang()),
      sports: [...this.sportMap.values()].filter(Boolean),
    };
    const follow = (report: string, events: BehaviorSubject<KeroEventsMap | null>) =>
      element.addEventListener(report, (event) => this.take((event as CustomEvent).detail, events), end);
    follow('pregameEvents', this.prematchEvents);
    follow('liveEvents', this.liveEvents);
    document.body.append(Object.assign(element, { config }));
    this.banner = { element, end };
    addScript(this.bannerScriptUrl, { place: 'body end' });
  }

  /** Each report brings the markets of its own matches only. */
  private take(report: unknown, events: BehaviorSubject<KeroEventsMap | null>): void {
    const reported = readEventsMap(report);
    if (!reported) return;
    this.marketCounts.next(countMarkets(reported));
    events.next(reported);
  }
}
