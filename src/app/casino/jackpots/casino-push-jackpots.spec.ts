import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { PushCommands } from '../../core/push/push-commands';
import { AppSettings } from '../../core/settings/app-settings';
import { CasinoPushJackpots } from './casino-push-jackpots';
import { EgtDigitalJackpotService } from './providers/egt-digital-jackpot-service';
import type { Jackpot } from './jackpot';
import { JackpotHelperService } from './jackpot-helper-service';
import { JackpotService } from './jackpot-service';
import { EgtJackpotService } from './providers/egt-jackpot-service';

describe('CasinoPushJackpots', () => {
  let http: HttpTestingController;
  let settings: AppSettings;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), provideTranslateService()],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo' };
    settings.baseUrl = '';
    settings.icParams = {};
  });

  const setParameters = (values: Record<string, unknown>) =>
    (settings.parameterValueMap = Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { value, level: 'ROOT' }]),
    ));
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const plain = (COMMAND: string, data: unknown) => ({
    headers: { COMMAND, ZIP: 'F' },
    body: JSON.stringify({ data }),
  });

  it('waits only for the ids, and requests the descriptions once, for all jackpots that have an id', async () => {
    const jackpots = TestBed.inject(CasinoPushJackpots);
    const loading = jackpots.load();
    http.expectOne('/vudo/jackpot/getJackpotData.json');
    http.expectOne('/vudo/jackpot/getJackpotIds.json').flush([{ id: 11 }, {}, { id: 12 }]);
    await loading;
    http.expectOne('/vudo/jackpot/getJackpotConfigInfo.json?configIds=11&configIds=12').flush({ 11: {} });
    await settled();
    await jackpots.load();
    http.verify();
  });

  it('rejects if the ids fail to load, so that the push channel retries', async () => {
    const loading = TestBed.inject(CasinoPushJackpots).load();
    http.expectOne('/vudo/jackpot/getJackpotIds.json').flush('', { status: 503, statusText: 'down' });
    await expect(loading).rejects.toBeTruthy();
  });

  it.each([
    [{ VUDO_SHOW_JACKPOT: false }, {}, ['21']],
    [
      { VUDO_SHOW_JACKPOT: true, B_VALUTA: 'km' },
      {
        enableEgtJackpot: 'true',
        enableEgtDigitalJackpot: 'true',
        enableSynotProgressiveBonusJackpot: 'true',
        synotProgressiveBonusJackpotRoutingKey: 'SYNOT_BA',
      },
      ['11', '21', 'EGT', 'EGT_DIG_BAM', 'SYNOT_BA'],
    ],
  ])('subscribes to the jackpots that the operator shows: %o %o', (parameters, icParams, keys) => {
    setParameters(parameters);
    settings.icParams = icParams;
    TestBed.inject(JackpotService).saveJackpotConfig([{ id: 11 }, {}]);
    void TestBed.inject(JackpotHelperService).getInitValues([21]);
    expect(TestBed.inject(CasinoPushJackpots).routingKeys()).toEqual(keys);
  });

  it('passes each pushed jackpot to the service that stores it', async () => {
    setParameters({ B_CURRENCY_DECIMAL_SEPARATOR: ',', B_CURRENCY_GROUP_SEPARATOR: '.' });
    TestBed.inject(CasinoPushJackpots);
    const commands = TestBed.inject(PushCommands);
    const sports = TestBed.inject(JackpotHelperService);
    void sports.getInitValues([21]);
    http
      .expectOne(({ url }) => url.includes('InitialValues'))
      .flush({ 21: { activeJackpot: { amount: 1 } } });
    await settled();

    const casino: Jackpot[] = [];
    TestBed.inject(JackpotService)
      .getJackpotUpdateObservable()
      .subscribe((record) => casino.push(record));
    commands.dispatch(plain('JACKPOT', { jackpotConfigId: '11', amount: '5.5', status: '0' }));
    commands.dispatch(plain('JACKPOT', { jackpotConfigId: '21', amount: 9, status: 0 }));
    commands.dispatch(plain('EGT_JACKPOT', { currentLevelI: 950 }));
    commands.dispatch(plain('EGT_DIGITAL_JACKPOT', { ZIP: 'F', levelOneValue: 123450, winner: 'null' }));

    expect(casino).toEqual([{ jackpotConfigId: '11', amount: 5.5, status: 0 }]);
    let map: unknown;
    sports.getJackpotUpdateObs().subscribe((value) => (map = value));
    expect(map).toMatchObject(new Map([['21', { activeJackpot: { amount: 9, status: 0 } }]]));
    expect(TestBed.inject(EgtJackpotService).getEgtJackpotResult()).toEqual({ currentLevelI: 950 });
    expect(TestBed.inject(EgtDigitalJackpotService).getJackpotData()).toEqual({
      levelOneValue: '1.234,50',
      winner: null,
    });
  });
});
