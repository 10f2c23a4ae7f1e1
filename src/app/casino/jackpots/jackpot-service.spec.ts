import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ToastService } from '../../core/hubs/toast-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import type { Jackpot, JackpotData } from './jackpot';
import { type JackpotEntry, JackpotService, type JackpotWinEvent } from './jackpot-service';

const running = (id: number, contestCode?: string) => ({
  activeJackpot: { jackpotId: 7, jackpotConfigId: id, amount: id * 10, status: 0, lastChangeTime: 100 },
  contestCode,
});
const won = (id: number) => ({
  jackpotId: 6,
  jackpotConfigId: id,
  amount: 1,
  status: 1,
  winningDateTime: 50,
});
const RESPONSE: JackpotData = {
  1: { ...running(1), winningJackpot: won(1) },
  2: running(2),
  3: running(3),
  4: { ...running(4), winningJackpot: won(4) },
  5: running(5, 'D'),
  6: running(6, 'C'),
};

describe('JackpotService', () => {
  let service: JackpotService;
  let http: HttpTestingController;
  let settings: AppSettings;
  let user: { uuid: string } | null;

  const setParameters = (values: Record<string, unknown>) =>
    (settings.parameterValueMap = Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, { value, level: 'ROOT' }]),
    ));
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const load = async (response: JackpotData | null = RESPONSE) => {
    const loading = service.loadJackpotData();
    http.expectOne('/vudo/jackpot/getJackpotData.json').flush(response);
    await loading;
  };
  /** Pushed records contain numbers as strings. */
  const push = (jackpotConfigId: number, record: Partial<Jackpot>) => {
    const data = { jackpotId: 7, jackpotConfigId: String(jackpotConfigId), status: '0', ...record };
    service.updateJackpot({ headers: { ZIP: 'F' }, body: JSON.stringify({ data }) });
  };
  const keysOf = (map: ReadonlyMap<unknown, JackpotEntry>) =>
    [...map].map(([id, { type, key }]) => [id, type, key]);
  const amountOf = (id: number) => service.getJackpotCasinoMap().get(id)?.data?.amount;

  beforeEach(() => {
    user = null;
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo' };
    settings.baseUrl = '';
    setParameters({
      M_JACKPOT_BRONZE_CONFIG: 1,
      M_JACKPOT_SILVER_CONFIG: 2,
      M_JACKPOT_GOLD_CONFIG: 3,
      JACKPOT_SCHEDULED_CONFIG: 4,
      TICKET_TEMPLATE_CONTEST_DAY: 'D',
      TICKET_TEMPLATE_CONTEST_GLOBAL: 'D',
      VUDO_SHOW_CONTEST: true,
      B_CONTEST_CODE: 'X#C',
    });
    service = TestBed.inject(JackpotService);
  });

  it('stores the jackpots that the operator shows by level and contest', async () => {
    await load();
    expect(keysOf(service.getJackpotCasinoMap())).toEqual([
      [1, 'CASINO', 'BRONZE'],
      [3, 'CASINO', 'GOLD'],
      [2, 'CASINO', 'SILVER'],
      [4, 'SCHEDULED', 'SCHEDULED'],
    ]);
    expect(keysOf(service.getJackpotContestMap())).toEqual([[6, 'CASINO', '6']]);
    let templates: ReadonlyMap<string, JackpotEntry> = new Map();
    service.getJackpotTicketTemplateConfig().subscribe((map) => (templates = map));
    expect(keysOf(templates)).toEqual([['D', 'TICKET_TEMPLATE', 'DAY']]);

    setParameters({ M_JACKPOT_BRONZE_CONFIG: 1, M_JACKPOT_GOLD_CONFIG: 3, M_JACKPOT_SILVER_CONFIG: 1 });
    await load();
    expect(keysOf(service.getJackpotCasinoMap())).toEqual([
      [1, 'CASINO', 'SILVER'],
      [3, 'CASINO', 'GOLD'],
    ]);
    expect([...service.getJackpotCasinoConfig()]).toEqual([['BRONZE', 1], ['GOLD', 3], ['SILVER', 1]]); // prettier-ignore
    expect(service.getScheduledJackpot()?.amount).toBe(40);
  });

  it('applies pushes until a jackpot ends, and keeps showing the scheduled one', async () => {
    await load();
    const emitted: string[] = [];
    service.getScheduledJackpotSubject().subscribe(({ data }) => emitted.push(`scheduled ${data?.amount}`));
    service.getJackpotUpdateObservable().subscribe(({ amount }) => emitted.push(`update ${amount}`));
    push(4, { amount: '41.5' });
    push(4, { amount: 42, status: '-1' });
    push(99, { amount: 1 });
    expect(emitted).toEqual(['scheduled 40', 'scheduled 41.5', 'update 41.5', 'update 42', 'update 1']);
    expect(service.getJackpotCasinoMap().has(4)).toBe(false);
    expect(service.getScheduledJackpot()).toMatchObject({ amount: 41.5, status: 0 });
  });

  it('ignores pushes and responses that are outdated or have no valid amount', async () => {
    await load();
    push(1, { amount: 12, lastChangeTime: 300 });
    push(1, { amount: 11, lastChangeTime: 200 });
    for (const amount of ['soon', -5, 1e21]) push(1, { amount, lastChangeTime: 400 });
    push(4, { jackpotId: 8, amount: 5, lastChangeTime: 300 });
    push(4, { amount: 43, lastChangeTime: 250 });
    expect([amountOf(1), service.getScheduledJackpot()?.amount]).toEqual([12, 5]);

    service.refreshJackpotData();
    const { 2: _, ...others } = RESPONSE;
    http
      .expectOne('/vudo/jackpot/getJackpotData.json')
      .flush({ ...others, 3: { activeJackpot: { ...running(3).activeJackpot, amount: 31 } } });
    expect([1, 2, 3, 4].map(amountOf)).toEqual([12, undefined, 31, 5]);
  });

  it('shows the next run if none was running when the jackpots were loaded', async () => {
    await load({ 4: { activeJackpot: null } });
    push(4, { amount: 3 });
    expect([amountOf(4), service.getScheduledJackpot()?.amount]).toEqual([3, 3]);
  });

  it("reports a new win once the winner is known, and shows a toast for other users' wins", async () => {
    await load();
    const wins: JackpotWinEvent[] = [];
    service.getWiningJackpotSubject().subscribe((event) => wins.push(event));
    const toast = vi.spyOn(TestBed.inject(ToastService), 'pushNewToastMessage');
    const win = async (id: number, winningUserUuid: string | undefined, winningDateTime: number) => {
      push(id, { status: '1', amount: 9, winningUserUuid, winningDateTime });
      await settled();
    };
    await win(1, undefined, 60);
    await win(1, 'a', 50);
    await win(2, 'a', 60);
    expect(wins).toEqual([]);

    await win(1, 'a', 60);
    user = { uuid: 'b' };
    await win(4, 'b', 70);
    await win(4, 'b', 70);
    expect(wins.map(({ key, winningYou }) => [key, winningYou])).toEqual([
      ['BRONZE', false],
      ['SCHEDULED', true],
    ]);
    expect(toast.mock.calls).toEqual([
      [{ eventType: 2, message: 'BRONZE casino.spinIs casino.won ', duration: 10 }],
    ]);
    expect(service.winningJackpotMap.get(4)?.data?.winningDateTime).toBe(70);
  });

  it('lists jackpots by status, and removes won ones after three hours', () => {
    vi.useFakeTimers({ now: 10_800_000 });
    let changes = 0;
    service.getJackpotListObservable().subscribe(() => changes++);
    const file = (record: Partial<Jackpot>) => {
      const before = changes;
      service.addToJackpotMap({ jackpotId: 7, jackpotConfigId: 1, status: 0, amount: 5, ...record });
      return changes - before;
    };
    const cases: [Partial<Jackpot>, number][] = [
      [{ amount: 0 }, 0],
      [{}, 1],
      [{ amount: 6 }, 0],
      [{ jackpotId: 6, amount: 0 }, 0],
      [{ jackpotId: 8, amount: 0 }, 1],
      [{ status: -1 }, 1],
      [{ status: 1, lastChangeTime: 0 }, 1],
    ];
    expect(cases.map(([record]) => file(record))).toEqual(cases.map(([, changed]) => changed));
    push(99, {});
    expect(changes).toBe(4);
    vi.advanceTimersByTime(1);
    push(99, {});
    push(99, {});
    expect(changes).toBe(5);
    vi.useRealTimers();
  });
});
