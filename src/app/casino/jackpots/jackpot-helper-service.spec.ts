import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import type { Jackpot } from './jackpot';
import { JackpotHelperService, type SportsJackpotWinEvent } from './jackpot-helper-service';

const config = (id: number, jackpotOnLiveMatches: string | null, jackpotType = 'sb_event_live') => ({
  id,
  jackpotType,
  jackpotOnLiveMatches,
  dateStart: 0,
  jackpotName: `Jackpot ${id}`,
});
const group = (sortValue: string, jackpotConfigList: object[] | null, category = 'SB') => ({
  category,
  sortValue,
  symbol: sortValue.toUpperCase(),
  imageUrl: '',
  jackpotGroupLabel: `Group ${sortValue}`,
  jackpotConfigList,
});
const GROUPS = [
  group('g10', [config(4, null, 'sb_live'), config(5, '9', 'other')]),
  group('G2', [config(1, '112#7'), { ...config(2, '12'), dateStart: Infinity }]),
  group('g1', null),
  group('g3', [config(3, '12')], 'OTHER'),
];

describe('JackpotHelperService', () => {
  let service: JackpotHelperService;
  let http: HttpTestingController;
  let settings: AppSettings;

  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const start = (groups: string) => {
    settings.parameterValueMap = { ACTIVE_JACKPOT_GROUPS: { value: groups, level: 'ROOT' } };
    service = TestBed.inject(JackpotHelperService);
  };
  const load = async () => {
    start('SB');
    const loading = service.loadJackpotConfigs();
    http.expectOne('/vudo/jackpot/getJackpotConfigsByGroups.json').flush(GROUPS);
    await settled();
    const ids = [1, 2, 3, 4, 5];
    const query = ids.map((id) => `configIds=${id}`).join('&');
    const activeJackpot = { jackpotId: 7, amount: 10, status: 0, lastChangeTime: 100 };
    http
      .expectOne(`/vudo/jackpot/getJackpotConfigInitialValues.json?${query}`)
      .flush(
        Object.fromEntries(
          ids.map((id) => [id, { activeJackpot: { ...activeJackpot, jackpotConfigId: id } }]),
        ),
      );
    await loading;
  };
  const push = async (id: number, record: Partial<Jackpot>, username?: string) => {
    const data = { jackpotId: 7, jackpotConfigId: String(id), status: 0, ...record };
    service.handleJackpotEvent({ headers: { ZIP: 'F' }, body: JSON.stringify({ data, username }) });
    await settled();
  };
  const amountOf = (id: number) => service.getJackpot(id, 'activeJackpot')?.amount;
  const idsOf = (list: readonly { readonly id: number }[]) => list.map(({ id }) => id);

  beforeEach(() => {
    const userInfo = { getIUserInfo: async () => ({ uuid: 'u' }) };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: UserInfoService, useValue: userInfo },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo' };
    settings.baseUrl = '';
  });

  it('handles no pushes before it is loaded, and loads nothing if the operator has no jackpots', async () => {
    start('');
    await service.loadJackpotConfigs();
    http.verify();
    expect(service.isJackpotUpdateForSBJP(1)).toBe(false);
  });

  it('finds the matches that have a jackpot, by their full ids', async () => {
    await load();
    expect(idsOf(service.getLiveJackpotConfigs())).toEqual([1, 2, 4]);
    expect([12, 112, 9].map((id) => idsOf(service.findLiveMatchJPConfig(id)))).toEqual([[2], [1], []]);
    expect(service.getJackpotMatches()).toEqual(new Set(['112', '7', '12', '9']));
    expect([7, 12, 2].map((id) => service.getSortValueForMatchId(id)?.symbol)).toEqual([
      'g2',
      'g3',
      undefined,
    ]);
    expect(service.findJPGroupsForSpecificJPType('sb_live').map(({ sortValue }) => sortValue)).toEqual([
      'g10',
    ]);
    expect(service.findLiveMatchesWithJackpotConfiguration('sb_event_live')).toMatchObject([
      { symbol: 'g2', id: 1, name: 'Jackpot 1', activeJackpot: { amount: 10 }, winningJackpot: null },
    ]);
  });

  it('updates a jackpot until it is won or ends', async () => {
    await load();
    const wins: SportsJackpotWinEvent[] = [];
    service.getJackpotWonObs().subscribe((event) => wins.push(event));
    await push(1, { amount: 12, lastChangeTime: 300 });
    await push(1, { amount: 11, lastChangeTime: 200 });
    await push(99, { amount: 1 });
    expect(amountOf(1)).toBe(12);

    const win = { status: 1, amount: 13, winningUserUuid: 'u', winningDateTime: 400 };
    await push(1, win, 'ana');
    await push(1, win, 'ana');
    expect(wins).toMatchObject([
      {
        data: { jackpotStatus: { amount: 13 }, jackpotSymbol: 'g2', jackpotName: 'Group G2' },
        type: 'sb_event_live',
        key: '1',
        winningYou: true,
        username: 'ana',
      },
    ]);
    expect(idsOf(service.getLiveJackpotConfigs())).toEqual([2, 4]);
    expect(service.getJackpotMatches().has('112')).toBe(false);

    await push(2, { status: '-1' });
    expect([...service.getJackpotMap().keys()]).toEqual(['1', '3', '4', '5']);
  });
});
