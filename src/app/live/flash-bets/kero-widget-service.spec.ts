import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, NEVER, Observable, type Subscriber, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { UtilsService } from '../../core/device/utils-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { BetRadarLmtService } from '../../offer-data/streams/bet-radar-lmt-service';
import { LiveStreamService } from '../../offer-data/streams/live-stream-service';
import { StatsPerformStreamService } from '../stats-perform/stats-perform-stream-service';
import { KeroService } from './kero-service';
import { KeroWidgetService } from './kero-widget-service';

const HEADERS = [
  { matchCode: 1, brMatchId: 11, sport: 'S', home: '<b>A</b>', away: 'B', kickOffTime: '5000' },
  { matchCode: 2, brMatchId: 22, sport: 'S', streamSource: 'SP', statsPerformId: 'f2' },
  { matchCode: 3, brMatchId: 33, sport: 'S', streamSource: 'BRS' },
  { matchCode: 4, brMatchId: 44, sport: 'H' },
] as unknown as readonly LiveHeader[];
const TOKEN = { assetId: 'a', oauthAccessToken: 't', outletKey: 'o', highlightsSupported: true };

describe('KeroWidgetService', () => {
  let scriptReady: BehaviorSubject<boolean>;
  let user: { uuid: string } | null;
  let language: string;
  let isNative: boolean;
  let token: Observable<unknown>;
  let address: Observable<string>;
  let container: HTMLElement;
  const trackers = {
    lmtEnabled: (_: unknown, sport: string) => sport === 'S',
    addWidget: vi.fn(),
    removeWidget: vi.fn(),
  };
  const statsPerform = {
    getStatsPerformStreamData: () => token,
    getStatsPerformUrlForNative: () => of('/assets/page?x=1'),
    loadStatsPerformScript: vi.fn(),
    closeStatsPerformStream: vi.fn(),
  };

  const widget = () => container.querySelector('app-kero') as HTMLElement & { initconfig: object };
  const area = () => container.querySelector('#streamContainer')!;
  const sendMessage = (detail: unknown) =>
    widget().dispatchEvent(new CustomEvent('currentEventEmitter', { detail }));
  const show = (gameId: unknown) => sendMessage({ gameId, streamClosed: false });
  const placeholder = () => area().querySelector('[role=img]');
  const nextTask = () => new Promise((resolve) => setTimeout(resolve));

  async function render(match?: LiveHeader, showOnlyBackButton?: boolean): Promise<KeroWidgetService> {
    const kero = TestBed.inject(KeroWidgetService);
    kero.render(container, match, showOnlyBackButton);
    await nextTask();
    widget()?.append(Object.assign(document.createElement('div'), { id: 'streamContainer' }));
    return kero;
  }

  beforeEach(() => {
    vi.clearAllMocks();
    scriptReady = new BehaviorSubject(true);
    user = { uuid: 'u1' };
    language = 'ba';
    isNative = false;
    token = of({ data: TOKEN });
    address = of('/film.m3u8');
    container = document.createElement('div');
    document.body.replaceChildren(container);
    const provide = (type: unknown, useValue: unknown) => ({ provide: type, useValue });
    TestBed.configureTestingModule({
      providers: [
        provide(KeroService, {
          isScriptReadyAsObservable: () => scriptReady,
          getMatchId: ({ brMatchId }: LiveHeader) => String(brMatchId),
        }),
        provide(UserInfoService, { getIUserInfo: async () => user }),
        provide(AuthStateService, { getToken: () => 'session' }),
        provide(LiveMessageProcessorService, { getLiveHeaders: () => HEADERS }),
        provide(TranslateService, { getCurrentLang: () => language, instant: (key: string) => key }),
        provide(UtilsService, { isNative: () => isNative }),
        provide(DomainService, { getVudo2Address: () => 'https://m.example/' }),
        provide(BetRadarLmtService, trackers),
        provide(StatsPerformStreamService, statsPerform),
        provide(LiveStreamService, {
          isStreamEnabled: ({ streamSource }: LiveHeader) => !!streamSource,
          getStreamPriorityForMatch: ({ streamSource }: LiveHeader) => streamSource,
          openMatchStream: () => address,
        }),
      ],
    });
    const settings = TestBed.inject(AppSettings);
    settings.icParams = { 'kero.partnerName': 'korvan' };
    settings.parameterValueMap = { B_VALUTA: { value: 'km', level: 'ROOT' } };
  });

  it('passes the known data of the user and the match to the widget', async () => {
    await render(HEADERS[0], false);
    const player = { partner_name: 'korvan', token: 'session', user: 'u1', lang: 'bs', currency: 'BAM' };
    expect(widget().initconfig).toEqual({
      ...player,
      game_id: '11',
      game_time: 5000,
      team_home: '<b>A</b>',
      away_home: 'B',
      showOnlyBackButton: 'false',
    });
    language = 'sr_ME';
    TestBed.inject(AppSettings).parameterValueMap = {};
    await render();
    const { currency: _, ...rest } = player;
    expect(widget().initconfig).toEqual({ ...rest, lang: 'sr_ME', showOnlyBackButton: 'true' });
  });

  it('adds no widget if the user is not logged in, or if the container was removed', async () => {
    user = null;
    await render();
    expect(widget()).toBeNull();
    user = { uuid: 'u1' };
    scriptReady.next(false);
    await render();
    container.remove();
    scriptReady.next(true);
    await nextTask();
    expect(widget()).toBeNull();
  });

  it('shows the stream, tracker or placeholder of a match, and stops the previous one', async () => {
    await render();
    show('11');
    expect(area().querySelector('.lmt-container-1')!.id).toBe('sr-scoreboard-11-kero');
    expect(trackers.addWidget).toHaveBeenCalledWith('S', '11-kero', 'match', 'MOBILE', { matchId: 11 });

    show(22);
    expect(trackers.removeWidget).toHaveBeenCalledWith(undefined, 'S', '11-kero', 'match');
    expect(area().firstElementChild!.id).toBe('statsPerformStreamContainer');
    expect(statsPerform.loadStatsPerformScript).toHaveBeenCalledWith(
      { ...TOKEN, fixtureId: 'f2' },
      area().firstChild,
    );

    show('33');
    expect(statsPerform.closeStatsPerformStream).toHaveBeenCalled();
    expect(area().firstElementChild!.id).toBe('kero-video-3');
    for (const unknown of ['44', '99']) {
      show(unknown);
      expect(area().childElementCount).toBe(1);
      expect(placeholder()).not.toBeNull();
    }
  });

  it('opens the vendor’s page in the app', async () => {
    isNative = true;
    await render();
    show('22');
    expect(area().querySelector('iframe')!.src).toBe('https://m.example/assets/page?x=1');
  });

  it.each([
    ['no token', '22', () => (token = of({ data: null }))],
    ['a refused token', '22', () => (token = throwError(() => new Error('500')))],
    ['no address', '33', () => (address = of(''))],
  ])('shows the placeholder for %s', async (_, match, fail) => {
    fail();
    await render();
    show(match);
    expect(placeholder()).not.toBeNull();
  });

  it('ignores a stream that loads after the next match was selected', async () => {
    let pendingToken!: Subscriber<unknown>;
    token = new Observable((subscriber) => void (pendingToken = subscriber));
    await render();
    show('22');
    show('44');
    pendingToken.next({ data: TOKEN });
    expect(placeholder()).not.toBeNull();
  });

  it('listens until the user leaves the page, and again when they return', async () => {
    const kero = await render();
    token = NEVER;
    show('44');
    sendMessage({ streamClosed: true });
    expect(area().childElementCount).toBe(0);
    show('44');
    expect(placeholder()).not.toBeNull();

    kero.cleanupPage();
    show('11');
    expect(area().childElementCount).toBe(0);
    for (let i = 0; i < 2; i++) kero.renderStream();
    expect(placeholder()).not.toBeNull();
    show('11');
    expect(trackers.addWidget).toHaveBeenCalledTimes(1);
  });

  it('adds the widget when the user returns, if they left before the script was loaded', async () => {
    scriptReady.next(false);
    const kero = await render();
    kero.cleanupPage();
    scriptReady.next(true);
    await nextTask();
    expect(widget()).toBeNull();
    kero.renderStream();
    await nextTask();
    expect(widget()).not.toBeNull();
  });

  it('ignores invalid messages', async () => {
    const kero = await render();
    show('44');
    for (const invalidMessage of [null, 'x', {}, { gameId: {} }, { gameId: null, streamClosed: 'yes' }])
      sendMessage(invalidMessage);
    expect(kero.streamMessage).toEqual({ gameId: '44', streamClosed: false });
    expect(placeholder()).not.toBeNull();
  });
});
