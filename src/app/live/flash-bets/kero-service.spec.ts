import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ProvidersService } from '../../casino/games/providers-service';
import { AppSettings } from '../../core/settings/app-settings';
import { FirstScreen } from '../../core/start/first-screen';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { KeroService } from './kero-service';

/** Each test needs its own addresses, because a page loads a script only once. */
let page = 0;

describe('KeroService', () => {
  let providersReady: BehaviorSubject<boolean>;
  let enabled: string;
  let language: string;
  let kero: KeroService;

  const scripts = () => [...document.body.querySelectorAll('script')];
  const banners = () => [...document.querySelectorAll<HTMLElement & { config?: object }>('kero-banner')];
  const report = (name: string, detail: unknown, banner = banners().at(-1)!) =>
    banner.dispatchEvent(new CustomEvent(name, { detail }));
  const answerProviders = async () => {
    providersReady.next(true);
    await vi.advanceTimersByTimeAsync(500);
  };
  const latest = <T>(values: Observable<T>): T => {
    let value!: T;
    values.subscribe((next) => (value = next)).unsubscribe();
    return value;
  };

  beforeEach(() => {
    page++;
    vi.useFakeTimers();
    document.body.replaceChildren();
    providersReady = new BehaviorSubject(false);
    enabled = 'KEROBET';
    language = 'ba';
    TestBed.configureTestingModule({
      providers: [
        { provide: FirstScreen, useValue: { whenShown: async () => undefined } },
        { provide: TranslateService, useValue: { getCurrentLang: () => language } },
        {
          provide: ProvidersService,
          useValue: {
            isProvidersDataReady: () => providersReady,
            isEnableProvider: (code: string) => code === enabled,
          },
        },
      ],
    });
    TestBed.inject(AppSettings).icParams = {
      'kero.scriptUrl': `/flash-${page}/widget.js`,
      'kero.bannerScriptUrl': `/flash-${page}/banner.js`,
      'kero.partnerName': 'korvan',
      'kero.sportMap': '\nS:soccer#B:basketball#X',
    };
    kero = TestBed.inject(KeroService);
    kero.initialize();
  });
  afterEach(() => vi.useRealTimers());

  it('loads the scripts once the providers stop changing, and configures the banner', async () => {
    providersReady.next(true);
    await vi.advanceTimersByTimeAsync(400);
    providersReady.next(true);
    await vi.advanceTimersByTimeAsync(400);
    expect(scripts()).toEqual([]);
    await vi.advanceTimersByTimeAsync(100);

    expect(scripts().map((script) => script.getAttribute('src'))).toEqual([
      `/flash-${page}/widget.js`,
      `/flash-${page}/banner.js`,
    ]);
    expect(banners().map(({ config }) => config)).toEqual([
      { partner_name: 'korvan', lang: 'bs', sports: ['soccer', 'basketball'] },
    ]);
    expect(['S', 'X', 'T'].map((code) => kero.getKeroSport(code))).toEqual(['soccer', undefined, undefined]);

    expect(latest(kero.isScriptReadyAsObservable())).toBe(false);
    scripts()[0]!.dispatchEvent(new Event('load'));
    await vi.advanceTimersByTimeAsync(0);
    expect(latest(kero.isScriptReadyAsObservable())).toBe(true);
  });

  it('loads nothing while the operator has disabled the partner', async () => {
    enabled = 'ODDIN';
    await answerProviders();
    expect(document.body.childElementCount).toBe(0);
    expect(latest(kero.areEventsAvailableObservable())).toBe(false);
  });

  it('replaces the old banner, and ignores its reports', async () => {
    await answerProviders();
    const [old] = banners();
    language = 'sr_ME';
    await answerProviders();
    expect(banners().map(({ config }) => config)).toMatchObject([{ lang: 'sr_ME' }]);

    report('liveEvents', { soccer: [{ game_id: 1, markets: 1 }] }, old);
    expect(latest(kero.getLiveEventsCountAsObservable())).toBeNull();
  });

  it('ignores what the old banner reports while it is removed', async () => {
    await answerProviders();
    const [old] = banners();
    const remove = vi
      .spyOn(old!, 'remove')
      .mockImplementation(() => report('liveEvents', { soccer: [] }, old));
    await answerProviders();
    expect(remove).toHaveBeenCalledOnce();
    expect(latest(kero.getLiveEventsMapAsObservable())).toBeNull();
  });

  it('counts events, and the markets of the latest report only', async () => {
    await answerProviders();
    expect(latest(kero.areEventsAvailableObservable())).toBe(false);
    report('pregameEvents', {
      soccer: [{ game_id: 1, markets: 2 }],
      tennis: [{ game_id: '2', markets: [1, 2] }],
    });
    expect(latest(kero.getPrematchEventsCountAsObservable())).toBe(2);
    expect(latest(kero.areEventsAvailableObservable())).toBe(true);
    expect(['1', '2', '3'].map((id) => latest(kero.getNumberOfMarketsAsObservable(id)))).toEqual([
      2,
      2,
      undefined,
    ]);

    report('liveEvents', { soccer: [{ game_id: 3, markets: 0 }] });
    const markets = [1, 3, undefined].map((brMatchId) =>
      kero.getNumberOfMarkets({ brMatchId } as LiveHeader),
    );
    expect(markets).toEqual([undefined, 0, undefined]);
  });

  it('ignores the invalid parts of a report', async () => {
    await answerProviders();
    for (const invalidMessage of [null, 'events', 7, [1]]) report('liveEvents', invalidMessage);
    expect(latest(kero.getLiveEventsMapAsObservable())).toBeNull();

    const events = [null, 'x', { game_id: {} }, { game_id: 5, markets: 'many' }, { game_id: 6 }];
    report('liveEvents', { soccer: events, tennis: 'all' });
    expect(latest(kero.getLiveEventsMapAsObservable())).toEqual({ soccer: [{ game_id: 6 }] });
  });
});
