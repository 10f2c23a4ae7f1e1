import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, ReplaySubject, Subject, merge } from 'rxjs';
import { ToastEventType, ToastService } from '../../core/hubs/toast-service';
import { MessageUtilService } from '../../core/push/message-util-service';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOrNull } from '../../core/session/response-of';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import { LatestResponse } from '../../core/session/latest-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { type Jackpot, type JackpotData, type JackpotKind, isOutdated, withNewerPushes } from './jackpot';
import { JackpotHelperService } from './jackpot-helper-service';

export interface JackpotConfig {
  readonly [key: string]: unknown;
  /** Also the routing key of its pushes. */
  readonly id?: number | null;
}

/** A jackpot and the level or contest it belongs to. */
export interface JackpotEntry {
  /** `null` between two runs. */
  readonly data: Jackpot | null;
  readonly type: JackpotKind;
  readonly key: string | null;
}

/** All jackpots of a kind, by configuration id. */
export interface JackpotMapEvent {
  readonly data: ReadonlyMap<number, JackpotEntry>;
  readonly type: 'CASINO' | 'CONTEST';
  readonly key: null;
}

export interface JackpotWinEvent {
  readonly data: Jackpot;
  readonly type: JackpotKind;
  readonly key: string | null;
  readonly winningYou: boolean;
}

export interface JackpotWinnerRow {
  readonly firstname?: string | null;
  /** Shown if the winner has no name. */
  readonly locationAdress?: string | null;
  readonly nextValue: number;
  readonly winningTicketCode: string;
  readonly winningDate: number;
  readonly winningTicketUuid: string;
}

/** The latest wins by configuration id. */
export type JackpotWinners = Readonly<Record<string, readonly JackpotWinnerRow[]>>;

/** Descriptions by configuration id. */
export type JackpotConfigInfo = Readonly<Record<string, unknown>>;

const WINNERS = '/jackpot/getJackpotWinners.json';
const WINNERS_LIFETIME = 15_000;
const HOUR = 3_600_000;

/**
 * Stores the operator's own jackpots. They are loaded when the push channel starts, and updated by its messages.
 */
@Service()
export class JackpotService {
  readonly BRONZE = 'BRONZE';
  readonly SILVER = 'SILVER';
  readonly GOLD = 'GOLD';
  readonly SCHEDULED = 'SCHEDULED';
  /** How many hours a won jackpot stays in the status map. */
  readonly winningJackpotTimeout = 3;

  scheduledJackpot: Jackpot | null = null;
  /** The latest run that was won, by configuration id. */
  winningJackpotMap = new Map<number, JackpotEntry>();

  private readonly api = inject(VudoApi);
  private readonly cache = inject(CacheRegistrationService);
  private readonly jackpotGroupService = inject(JackpotHelperService);
  private readonly messages = inject(MessageUtilService);
  private readonly parameters = inject(ParameterUtils);
  private readonly toasts = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly userInfo = inject(UserInfoService);

  /** By configuration id. */
  private jackpotCasinoMap = new Map<number, JackpotEntry>();
  /** Configuration ids by level. */
  private jackpotCasinoConfig = new Map<string, number>();
  private jackpotContestMap = new Map<number, JackpotEntry>();
  /** By contest code. */
  private readonly jackpotTicketTemplateMap = new Map<string, JackpotEntry>();
  /** By configuration id and status, as in "11_0". */
  private jackpotStatusMap = new Map<string, Jackpot>();
  private jackpotConfigList: readonly JackpotConfig[] | null = null;
  private jackpotConfigInfoMap: JackpotConfigInfo = {};
  private jackpotWonMsg: string | null = null;
  private winnersModalOpened = false;

  private readonly polled = new LatestResponse<JackpotData>('the jackpots');
  private readonly updates = new Subject<Jackpot>();
  private readonly listChanges = new Subject<true>();
  private readonly casinoMaps = new ReplaySubject<JackpotMapEvent>(1);
  private readonly contestMaps = new ReplaySubject<JackpotMapEvent>(1);
  private readonly wins = new Subject<JackpotWinEvent>();
  private readonly scheduled = new ReplaySubject<JackpotEntry>(1);
  private readonly configInfoUpdates = new Subject<JackpotConfigInfo>();
  private readonly casinoConfigs = new BehaviorSubject<ReadonlyMap<string, number>>(new Map());
  private readonly ticketTemplates = new BehaviorSubject<ReadonlyMap<string, JackpotEntry>>(new Map());

  constructor() {
    this.polled.asObservable().subscribe((response) => this.storeJackpotData(response));
  }

  /** Clears the maps, then fills them from the response. They stay empty if the request fails. */
  async loadJackpotData(): Promise<void> {
    this.initMaps();
    const response = await responseOrNull(this.getJackpotData());
    if (response) this.storeJackpotData(response);
  }

  /**
   * Loads the jackpots again, in case pushes were missed. Keeps the current values until the response arrives.
   */
  refreshJackpotData(): void {
    this.polled.poll(this.getJackpotData());
  }

  getJackpotData(): Observable<JackpotData> {
    return this.api.get('/jackpot/getJackpotData.json');
  }

  getJackpotConfigIds(): Observable<JackpotConfig[]> {
    return this.api.get('/jackpot/getJackpotIds.json');
  }

  getJackpotConfigsInfo(configIds: readonly number[]): Observable<JackpotConfigInfo> {
    return this.api.get('/jackpot/getJackpotConfigInfo.json', { configIds });
  }

  getJackpotWinners(): Observable<JackpotWinners> {
    const query = { days: this.parameters.getIcParameterValue('jackpot.winnersDays') };
    this.cache.addToCache(this.api.addressOf(WINNERS, query), WINNERS_LIFETIME);
    return this.api.get(WINNERS, query);
  }

  initMaps(): void {
    this.jackpotConfigList = [];
    this.jackpotStatusMap = new Map();
    this.clearJackpots();
  }

  /** If two levels use the same jackpot, it is stored under the later one. */
  initJackpotCasinoMap(response: JackpotData): void {
    const levels = [
      [this.BRONZE, 'M_JACKPOT_BRONZE_CONFIG'],
      [this.GOLD, 'M_JACKPOT_GOLD_CONFIG'],
      [this.SILVER, 'M_JACKPOT_SILVER_CONFIG'],
      [this.SCHEDULED, 'JACKPOT_SCHEDULED_CONFIG'],
    ] as const;
    for (const [key, parameter] of levels) {
      const id = Number(this.parameters.getParameterValue(parameter));
      const entry = id && response[id];
      if (!entry) continue;
      const type = key === this.SCHEDULED ? 'SCHEDULED' : 'CASINO';
      this.jackpotCasinoConfig.set(key, id);
      this.jackpotCasinoMap.set(id, { data: entry.activeJackpot ?? null, type, key });
      this.addWinnigJackpot(entry.winningJackpot, type, id, key);
    }
    this.publishMap('CASINO');
    this.casinoConfigs.next(this.jackpotCasinoConfig);
  }

  addWinnigJackpot(
    record: Jackpot | null | undefined,
    type: JackpotKind,
    configId: number,
    key: string,
  ): void {
    if (record) this.winningJackpotMap.set(configId, { data: record, type, key });
  }

  initScheduledJackpot(response: JackpotData): void {
    const id = Number(this.parameters.getParameterValue('JACKPOT_SCHEDULED_CONFIG'));
    const entry = id > 0 && response[id];
    if (entry) this.publishScheduled(entry.activeJackpot ?? null);
  }

  initTicketTemplateJackpot(response: JackpotData): void {
    const contests = ['DAY', 'WEEK', 'GLOBAL'].map((key) => ({
      key,
      code: this.parameters.getParameterValue(`TICKET_TEMPLATE_CONTEST_${key}`),
    }));
    for (const { contestCode, activeJackpot } of Object.values(response)) {
      const contest = contests.find(({ code }) => code === contestCode);
      if (!contestCode || !contest) continue;
      const { key } = contest;
      this.jackpotTicketTemplateMap.set(contestCode, {
        data: activeJackpot ?? null,
        type: 'TICKET_TEMPLATE',
        key,
      });
    }
    this.ticketTemplates.next(this.jackpotTicketTemplateMap);
  }

  /** Applies a pushed change. Those of sports-betting jackpots are passed on to `JackpotHelperService`. */
  updateJackpot(frame: PushFrame): void {
    const message = this.messages.decodeMessage<{ data?: Jackpot }>(frame.body, isCompressed(frame));
    if (!message?.data) return;
    const { data } = message;
    if (this.jackpotGroupService.isJackpotUpdateForSBJP(Number(data.jackpotConfigId))) {
      this.jackpotGroupService.handleJackpotEvent(frame);
    } else {
      this.updateCasinoJackpot({ ...data, status: Number(data.status), amount: Number(data.amount) });
    }
  }

  updateCasinoJackpot(record: Jackpot): void {
    // A win is reported even if its push is late.
    if (isOutdated(record, this.storedJackpot(Number(record.jackpotConfigId)))) {
      void this.updateWinningJackpot(record);
      return;
    }
    this.updateJackpotRow(record);
    void this.updateWinningJackpot(record);
    this.updateScheduledJackpot(record);
    this.updates.next(record);
    this.removeOldWinningJackpots();
  }

  /** Updates a jackpot in its map, or removes it if it has ended. */
  updateJackpotRow(record: Jackpot): void {
    const id = Number(record.jackpotConfigId);
    const kind = this.jackpotCasinoMap.has(id) ? 'CASINO' : 'CONTEST';
    const map = kind === 'CASINO' ? this.jackpotCasinoMap : this.jackpotContestMap;
    const entry = map.get(id);
    if (!entry) return;
    if (record.status === -1) map.delete(id);
    else map.set(id, { ...entry, data: record });
    this.publishMap(kind);
  }

  async updateWinningJackpot(record: Jackpot): Promise<void> {
    const id = Number(record.jackpotConfigId);
    const entry = this.winningJackpotMap.get(id);
    if (!entry || !this.isWinnigJackpot(entry, record)) return;
    const user = await this.userInfo.getIUserInfo();
    const { type, key } = entry;
    const event = { data: record, type, key, winningYou: user?.uuid === record.winningUserUuid };
    this.publishNewWiningJackpot(event);
    if (!event.winningYou) this.showToastMessage(event);
    this.winningJackpotMap.set(id, { ...entry, data: record });
  }

  isWinnigJackpot({ data: last }: JackpotEntry, record: Jackpot): boolean {
    if (!record.winningUserUuid) return false;
    return !last?.winningDateTime || Number(last.winningDateTime) < Number(record.winningDateTime);
  }

  /** Keeps the last values of a jackpot that has ended until the next run begins. */
  updateScheduledJackpot(record: Jackpot): void {
    const id = Number(record.jackpotConfigId);
    const isScheduled =
      Number(this.scheduledJackpot?.jackpotConfigId) === id ||
      this.jackpotCasinoConfig.get(this.SCHEDULED) === id;
    if (isScheduled && record.status !== -1) this.publishScheduled(record);
  }

  showToastMessage({ key }: JackpotWinEvent): void {
    this.jackpotWonMsg ??= `${this.translate.instant('casino.spinIs')} ${this.translate.instant('casino.won')} `;
    this.toasts.pushNewToastMessage({
      eventType: ToastEventType.JACKPOT,
      message: `${key} ${this.jackpotWonMsg}`,
      duration: 10,
    });
  }

  /** Adds a jackpot to the status map, which is filled only through this method. */
  addToJackpotMap(record: Jackpot): void {
    if (this.updateStatusMap(record)) this.listChanges.next(true);
  }

  removeOldWinningJackpots(): void {
    const oldest = Date.now() - this.winningJackpotTimeout * HOUR;
    const old = [...this.jackpotStatusMap].filter(
      ([key, { lastChangeTime }]) => key.endsWith('_1') && Number(lastChangeTime) < oldest,
    );
    old.forEach(([key]) => this.jackpotStatusMap.delete(key));
    if (old.length) this.listChanges.next(true);
  }

  getJackpotConfigs(): readonly JackpotConfig[] | null {
    return this.jackpotConfigList;
  }

  saveJackpotConfig(configs: readonly JackpotConfig[]): void {
    this.jackpotConfigList = configs;
  }

  saveJackpotConfigInfoMap(info: JackpotConfigInfo): void {
    this.jackpotConfigInfoMap = info;
    this.configInfoUpdates.next(info);
  }

  getJackpotConfigInfoValue(configId: number): unknown {
    return this.jackpotConfigInfoMap[configId];
  }

  isJackpotConfigMapInitialized(): boolean {
    return this.arrayNotEmpty(Object.keys(this.jackpotConfigInfoMap));
  }

  getJackpotCasinoMap(): ReadonlyMap<number, JackpotEntry> {
    return this.jackpotCasinoMap;
  }

  getJackpotCasinoConfig(): ReadonlyMap<string, number> {
    return this.jackpotCasinoConfig;
  }

  getJackpotContestMap(): ReadonlyMap<number, JackpotEntry> {
    return this.jackpotContestMap;
  }

  getScheduledJackpot(): Jackpot | null {
    return this.scheduledJackpot;
  }

  /** Emits every pushed record of these jackpots, after the maps are updated. */
  getJackpotUpdateObservable(): Observable<Jackpot> {
    return this.updates.asObservable();
  }

  /** Emits when the status map changes. */
  getJackpotListObservable(): Observable<true> {
    return this.listChanges.asObservable();
  }

  /** Starts with the latest map of each kind. */
  getJackpotObservable(): Observable<JackpotMapEvent> {
    return merge(this.casinoMaps, this.contestMaps);
  }

  getWiningJackpotSubject(): Observable<JackpotWinEvent> {
    return this.wins.asObservable();
  }

  publishNewWiningJackpot(event: JackpotWinEvent): void {
    this.wins.next(event);
  }

  /** Starts with the current one. */
  getScheduledJackpotSubject(): Observable<JackpotEntry> {
    return this.scheduled.asObservable();
  }

  getJackpotConfigInfoAsObservable(): Observable<JackpotConfigInfo> {
    return this.configInfoUpdates.asObservable();
  }

  getJackpotCasinoConfigAsObservable(): Observable<ReadonlyMap<string, number>> {
    return this.casinoConfigs.asObservable();
  }

  getJackpotTicketTemplateConfig(): Observable<ReadonlyMap<string, JackpotEntry>> {
    return this.ticketTemplates.asObservable();
  }

  setWinnersModalOpenedFlag(isOpened: boolean): void {
    this.winnersModalOpened = isOpened;
  }

  getWinersModalOpenedFlag(): boolean {
    return this.winnersModalOpened;
  }

  arrayNotEmpty(list: readonly unknown[] | null | undefined): boolean {
    return !!list?.length;
  }

  private clearJackpots(): void {
    this.jackpotCasinoMap = new Map();
    this.jackpotContestMap = new Map();
    this.winningJackpotMap = new Map();
    this.jackpotCasinoConfig = new Map();
  }

  private storeJackpotData(response: JackpotData): void {
    const current = Object.fromEntries(
      Object.entries(response).map(([id, entry]) => {
        const winningJackpot = this.winningJackpotMap.get(Number(id))?.data;
        return [
          id,
          withNewerPushes(entry, { activeJackpot: this.storedJackpot(Number(id)), winningJackpot }),
        ];
      }),
    );
    this.clearJackpots();
    this.initJackpotCasinoMap(current);
    this.initScheduledJackpot(current);
    this.initTicketTemplateJackpot(current);
    this.initContestJackpots(current);
  }

  private storedJackpot(configId: number): Jackpot | null | undefined {
    return (this.jackpotCasinoMap.get(configId) ?? this.jackpotContestMap.get(configId))?.data;
  }

  private initContestJackpots(response: JackpotData): void {
    const codes = this.parameters.getParameterValue<string>('B_CONTEST_CODE');
    if (!this.parameters.getParameterValue('VUDO_SHOW_CONTEST') || !codes) return;
    const contestCodes = codes.split('#');
    for (const [key, { contestCode, activeJackpot: data }] of Object.entries(response)) {
      if (!contestCode || !data || !contestCodes.includes(contestCode)) continue;
      this.jackpotContestMap.set(Number(data.jackpotConfigId), { data, type: 'CASINO', key });
    }
    this.publishMap('CONTEST');
  }

  /** Returns whether a jackpot was added or removed. */
  private updateStatusMap(record: Jackpot): boolean {
    const { jackpotConfigId, status } = record;
    if (Number(status) === -1) {
      this.jackpotStatusMap.delete(`${jackpotConfigId}_0`);
      return true;
    }
    const key = `${jackpotConfigId}_${status}`;
    const stored = this.jackpotStatusMap.get(key);
    if (stored && Number(stored.jackpotId) > Number(record.jackpotId)) return false;
    if (!stored && !(Number(record.amount) > 0)) return false;
    const isOver = Number(status) === 0 && Number(record.amount) === 0;
    if (isOver) this.jackpotStatusMap.delete(key);
    else this.jackpotStatusMap.set(key, record);
    return isOver || !stored;
  }

  private publishMap(type: JackpotMapEvent['type']): void {
    if (type === 'CASINO') this.casinoMaps.next({ data: this.jackpotCasinoMap, type, key: null });
    else this.contestMaps.next({ data: this.jackpotContestMap, type, key: null });
  }

  private publishScheduled(record: Jackpot | null): void {
    this.scheduledJackpot = record;
    this.scheduled.next({ data: record, type: 'SCHEDULED', key: null });
  }
}
