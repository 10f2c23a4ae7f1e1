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
import { addScript } from '../../third-party/page-elements';
import { type KeroEventsMap, countEvents, countMarkets, parseSportMap, parseEventsMap } from './kero-events';
import { partnerLanguage } from './partner-language';

/** Debounce time in milliseconds. The providers are reloaded with every login and every push command. */
const DEBOUNCE_TIME = 500;

/** Tells for which matches the partner offers flash bets. The values are `null` until its first report. */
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
  private banner?: HTMLElement;

  initialize(): void {
    this.isEnabledAsObservable()
      .pipe(
        filter(Boolean),
        debounceTime(DEBOUNCE_TIME),
        switchMap(() => this.firstScreen.whenShown()),
      )
      .subscribe(() => {
        this.loadWidgetScript();
        this.showBanner();
      });
  }

  /** Loads the script only once. If loading fails, the next call tries again. */
  loadWidgetScript(): void {
    if (this.scriptUrl && !this.scriptReady.value) {
      addScript(this.scriptUrl, { position: 'body end', onLoad: () => this.scriptReady.next(true) });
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
    const hasEvents = combineLatest(counts).pipe(map((latest) => latest.some((count) => !!count)));
    return this.isEnabledAsObservable().pipe(
      switchMap((isEnabled) => (isEnabled ? hasEvents : of(false))),
      distinctUntilChanged(),
    );
  }

  /** Tells whether flash bets (of this sport, if given) may exist but haven't been reported yet. */
  areEventsPending(sportCode?: string): boolean {
    const isConfigured = !!this.scriptUrl && !!this.partnerName && !!this.bannerScriptUrl;
    const mayBeEnabled = !this.areProvidersReady() || this.isEnabled();
    const isSportOffered = !sportCode || !!this.getKeroSport(sportCode);
    return isConfigured && mayBeEnabled && isSportOffered && !this.latestMarketCounts();
  }

  /** Emits `true` once the partner's widget can be added to a page. */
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

  /** Returns `undefined` if the partner doesn't know the match, and 0 if it has no markets at the moment. */
  getNumberOfMarkets(liveHeader: LiveHeader): number | undefined {
    return this.latestMarketCounts()?.get(this.getMatchId(liveHeader) ?? '');
  }

  getNumberOfMarketsAsObservable(matchId: string | undefined): Observable<number | undefined> {
    return this.marketCounts.pipe(
      map((counts) => counts?.get(matchId ?? '')),
      distinctUntilChanged(),
    );
  }

  /** Returns the partner's id of the match. */
  getMatchId(liveHeader: LiveHeader | null | undefined): string | undefined {
    return liveHeader?.brMatchId ? String(liveHeader.brMatchId) : undefined;
  }

  /** Returns the partner's name of the sport. */
  getKeroSport(sportCode: string): string | undefined {
    return this.sportMap.get(sportCode);
  }

  /** Adds a banner for the current language. The old one is removed, and its reports are ignored. */
  private showBanner(): void {
    if (!this.bannerScriptUrl) return;
    const oldBanner = this.banner;
    const banner = document.createElement('kero-banner');
    this.banner = banner;
    // Removed only now, because it may report something while it is removed.
    oldBanner?.remove();
    const config = {
      ...(this.partnerName && { partner_name: this.partnerName }),
      lang: partnerLanguage(this.translate.getCurrentLang()),
      sports: [...this.sportMap.values()].filter(Boolean),
    };
    const listenTo = (report: string, events: BehaviorSubject<KeroEventsMap | null>) =>
      banner.addEventListener(report, (event) => {
        if (banner === this.banner) this.applyReport((event as CustomEvent).detail, events);
      });
    listenTo('pregameEvents', this.prematchEvents);
    listenTo('liveEvents', this.liveEvents);
    document.body.append(Object.assign(banner, { config }));
    addScript(this.bannerScriptUrl, { position: 'body end' });
  }

  /** The numbers of markets come only from the latest report, which replaces those of all earlier ones. */
  private applyReport(report: unknown, events: BehaviorSubject<KeroEventsMap | null>): void {
    const reported = parseEventsMap(report);
    if (!reported) return;
    this.marketCounts.next(countMarkets(reported));
    events.next(reported);
  }
}
