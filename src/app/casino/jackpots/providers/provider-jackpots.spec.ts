import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../../core/settings/app-settings';
import { ProvidersService } from '../../games/providers-service';
import { EgtDigitalJackpotService } from './egt-digital-jackpot-service';
import { EgtJackpotService } from './egt-jackpot-service';
import { FaziJackpotService } from './fazi-jackpot-service';
import type { ProviderJackpotFeed } from './provider-jackpot-feed';
import { SynotProgressiveService } from './synot-progressive-service';

describe('jackpots of game providers', () => {
  let http: HttpTestingController;
  let settings: AppSettings;
  let enabled: string[];

  beforeEach(() => {
    vi.useFakeTimers();
    enabled = ['FAZI'];
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        {
          provide: ProvidersService,
          useValue: { isEnableProvider: (code: string) => enabled.includes(code) },
        },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo' };
    settings.baseUrl = '';
    settings.icParams = {};
  });

  afterEach(() => vi.useRealTimers());

  describe('FAZI', () => {
    const url = 'https://fazi.example/jackpots';
    const open = () => http.match(url).filter(({ cancelled }) => !cancelled);
    const answer = (Value: number) => ({ errorOccured: false, Result: [{ Value }] });
    let fazi: FaziJackpotService;

    beforeEach(() => {
      settings.icParams = { faziJackpotUrl: url, faziJackpotName: 'A & B', faziJackpotCcy: 'RSD' };
      fazi = TestBed.inject(FaziJackpotService);
    });

    it('polls every five seconds, and cancels a request when the next one is sent', async () => {
      fazi.getFaziJackpot();
      await vi.advanceTimersByTimeAsync(0);
      const [dropped, first] = http.match(url);
      expect(dropped!.cancelled).toBe(true);
      expect(first!.request.body.toString()).toBe('Name=A%20%26%20B&Currencies=RSD');
      first!.flush(answer(1));
      await vi.advanceTimersByTimeAsync(5000);
      open()[0]!.flush({ errorOccured: true, Result: [{ Value: 2 }] });
      expect(fazi.getFaziJackpotData()).toEqual([{ Value: 1 }]);
      fazi.stopTimer();
      await vi.advanceTimersByTimeAsync(20_000);
      expect(open()).toEqual([]);
    });

    it('polls only while the provider is enabled', async () => {
      enabled = [];
      fazi.getFaziJackpot();
      await vi.advanceTimersByTimeAsync(4000);
      expect(open()).toEqual([]);
      enabled = ['FAZI'];
      await vi.advanceTimersByTimeAsync(1000);
      open()[0]!.flush(answer(1));
      enabled = [];
      await vi.advanceTimersByTimeAsync(20_000);
      expect(open()).toEqual([]);
    });

    it('stops polling during a pause, and sends a request as soon as it ends', async () => {
      fazi.getFaziJackpot();
      await vi.advanceTimersByTimeAsync(0);
      fazi.setPause();
      open()[0]!.flush(answer(3));
      expect(fazi.getFaziJackpotData()).toEqual([{ Value: 3 }]);
      await vi.advanceTimersByTimeAsync(10_000);
      expect(open()).toEqual([]);
      fazi.resetPause();
      expect(open()).toHaveLength(1);
    });

    it('stops polling after a failed request, until it is started again', async () => {
      vi.spyOn(console, 'warn').mockReturnValue();
      fazi.getFaziJackpot();
      await vi.advanceTimersByTimeAsync(0);
      open()[0]!.error(new ProgressEvent('error'));
      await vi.advanceTimersByTimeAsync(20_000);
      expect(open()).toEqual([]);
      fazi.getFaziJackpot();
      expect(open()).toHaveLength(1);
    });
  });

  it('EGT: formats the values by level', async () => {
    const egt = TestBed.inject(EgtJackpotService);
    expect(egt.getLargestJackpotLevel()).toBeNull();
    const result = {
      currency: 'RSD',
      ...{ currentLevelII: 950, currentLevelIII: 123_450, currentLevelIV: '' },
      ...{ largestWinLevelII: 123_456, largestWinDateLevelII: '2026-01-02T03:04:05Z', winsLevelII: 0 },
    };
    const asking = egt.getEgtJackpotData();
    http.expectOne('/vudo/getEgtJackpots.json').flush({ data: { body: JSON.stringify(result) } });
    await asking;
    expect(egt.getLargestJackpotLevel()).toBe(1234.5);
    expect(egt.getEgtJackpotDataForLevel('levelII')).toEqual({
      largestWinner: '1,234.56',
      largestWinDate: new Date('2026-01-02T03:04:05Z'),
      numberOfWinners: 0,
      lastWin: '0.00',
      lastWinDate: null,
      currency: 'RSD',
    });
    expect(egt.getEgtJackpotDataForLevel('levelI').numberOfWinners).toBeNull();
  });

  it.each([
    [EgtDigitalJackpotService, 'enableEgtDigitalJackpot', '/vudo/getEgtDigitalJackpots.json', '9.50'],
    [
      SynotProgressiveService,
      'enableSynotProgressiveBonusJackpot',
      '/vudo/getSynotProgressiveBonusJackpots.json',
      950,
    ],
  ])('%o loads the initial values, unless a push arrives first', async (type, parameter, path, amount) => {
    settings.icParams = { [parameter]: 'true' };
    const feed = TestBed.inject<ProviderJackpotFeed>(type);
    const request = http.expectOne(path);
    const frame = (data: unknown) => ({ headers: {}, body: JSON.stringify({ data }) });
    feed.updateData(frame({ topValue: 950, lastWinner: 'null', rmqMessageTtl: 1 }));
    request.flush({ topValue: 1 });
    await vi.advanceTimersByTimeAsync(0);
    expect(feed.getJackpotData()).toEqual({ topValue: amount, lastWinner: null });
  });
});
