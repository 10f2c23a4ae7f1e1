import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, Subject } from 'rxjs';
import { ToastEventType, ToastService } from '../../core/hubs/toast-service';
import { MessageUtilService } from '../../core/push/message-util-service';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOrNull } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UtilService } from '../../core/texts/util-service';
import { UserInfoService } from '../../core/user/user-info-service';
import {
  type Jackpot,
  type JackpotData,
  type JackpotDataEntry,
  SportsJackpotType,
  isOutdated,
  withNewerPushes,
} from './jackpot';

export interface SportsJackpotConfig {
  /** Also the routing key of its pushes. */
  readonly id: number;
  /** A `SportsJackpotType`, or a type that the client doesn't support. */
  readonly jackpotType: string;
  readonly dateStart: number;
  /** Match ids, separated by "#". */
  readonly jackpotOnLiveMatches?: string | null;
  readonly jackpotName: string;
}

export interface JackpotGroup {
  readonly jackpotConfigList?: readonly SportsJackpotConfig[] | null;
  /** "SB" for sports betting. */
  readonly category: string;
  readonly sortValue: string;
  readonly symbol: string;
  readonly imageUrl: string;
  readonly jackpotGroupLabel: string;
}

export interface LiveMatchJackpot {
  readonly imageUrl: string;
  readonly symbol: string;
  readonly id: number;
  readonly name: string;
  readonly activeJackpot: Jackpot | null;
  readonly winningJackpot: Jackpot | null;
}

export interface SportsJackpotWinEvent {
  readonly data: {
    readonly jackpotStatus: Jackpot;
    readonly jackpotSymbol: string;
    readonly jackpotName: string;
  };
  readonly type: string | undefined;
  readonly key: number | string | undefined;
  readonly winningYou: boolean;
  readonly username: string | null;
}

/** Category of the groups with sports-betting jackpots. */
const SPORTS = 'SB';

/** Stores the sports-betting jackpots. Handles no pushes until a component loads them. */
@Service()
export class JackpotHelperService {
  private readonly api = inject(VudoApi);
  private readonly messages = inject(MessageUtilService);
  private readonly texts = inject(UtilService);
  private readonly toasts = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly userInfo = inject(UserInfoService);

  private readonly hasJackpots = !!inject(ParameterUtils).getParameterValue('ACTIVE_JACKPOT_GROUPS');
  /** Sorted by `sortValue`. */
  private jackpotGroups: readonly JackpotGroup[] = [];
  private jackpotConfigIds: readonly number[] | null = null;
  /** By configuration id, as a string. */
  private readonly jackpotMap = new BehaviorSubject(new Map<string, JackpotDataEntry>());
  private readonly liveConfigs = new BehaviorSubject<readonly SportsJackpotConfig[]>([]);
  private readonly wins = new Subject<SportsJackpotWinEvent>();
  private readonly closeTimeouts = new Subject<unknown>();
  private readonly loads = new Subject<void>();

  /** Loads the jackpots. Called by the components that show them, not at startup. */
  async loadJackpotConfigs(): Promise<void> {
    if (!this.hasJackpots) return;
    const groups = await responseOrNull(this.getJackpotGroups());
    if (!groups) return;
    this.jackpotGroups = this.sorted(groups);
    this.jackpotConfigIds = this.getJackpotConfigIds(this.jackpotGroups);
    // Subscribe to the pushes before requesting the current values, so that no change is missed.
    this.loads.next();
    await this.getInitValues(this.jackpotConfigIds);
  }

  getJackpotGroups(): Observable<JackpotGroup[]> {
    return this.api.get('/jackpot/getJackpotConfigsByGroups.json');
  }

  getJackpotConfigIds(groups: readonly JackpotGroup[]): number[] {
    return configsOf(groups).map(({ id }) => id);
  }

  async getInitValues(configIds: readonly number[]): Promise<void> {
    const response = await responseOrNull(this.getJackpotEventInitialValue(configIds));
    if (!response) return;
    const storedJackpots = this.jackpotMap.value;
    const current = Object.entries(response).map(
      ([id, entry]) => [id, withNewerPushes(entry, storedJackpots.get(id))] as const,
    );
    this.publishJackpotUpdate(new Map(current));
    this.refreshLiveJackpotConfigs();
  }

  getJackpotEventInitialValue(configIds: readonly number[]): Observable<JackpotData> {
    this.jackpotConfigIds = configIds;
    return this.api.get('/jackpot/getJackpotConfigInitialValues.json', { configIds });
  }

  /**
   * Returns the ids of the jackpots, which are also the routing keys of their pushes. `null` until they are
   * loaded.
   */
  getJackpotConfigIdsValue(): readonly number[] | null {
    return this.jackpotConfigIds;
  }

  /** Emits when new ids are loaded. */
  getJackpotLoads(): Observable<void> {
    return this.loads.asObservable();
  }

  isJackpotUpdateForSBJP(configId: number): boolean {
    return this.jackpotConfigIds?.some((id) => Number(id) === configId) ?? false;
  }

  handleJackpotEvent(frame: PushFrame): void {
    const message = this.messages.decodeMessage<{ data?: Jackpot; username?: string | null }>(
      frame.body,
      isCompressed(frame),
    );
    if (!message?.data) return;
    const record = { ...message.data };
    const id = Number(record.jackpotConfigId);
    if (Number(record.status) === -1) {
      const others = new Map(this.jackpotMap.value);
      if (others.delete(String(id))) this.publishJackpotUpdate(others);
      this.refreshLiveJackpotConfigs();
    } else {
      this.checkIfJackpotIsWinning(id, record, message.username ?? null);
    }
  }

  checkIfJackpotIsWinning(configId: number, record: Jackpot, username: string | null): void {
    const entry = this.jackpotMap.value.get(String(configId));
    if (!entry) return;
    const last = entry.winningJackpot;
    if (record.winningUserUuid && (!last || Number(last.winningDateTime) < Number(record.winningDateTime))) {
      void this.sendNotificationAboutJackpotWin(record, username);
    } else if (!record.winningUserUuid && !record.winningDateTime) {
      this.updateJackpotEvent(configId, record);
      this.refreshLiveJackpotConfigs();
    }
  }

  async sendNotificationAboutJackpotWin(record: Jackpot, username: string | null): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    const id = Number(record.jackpotConfigId);
    const group = this.jackpotGroups.find(({ jackpotConfigList }) =>
      jackpotConfigList?.some((config) => Number(config.id) === id),
    );
    if (!group) return;
    this.updateWinInJackpotMap(record);
    this.refreshLiveJackpotConfigs();
    this.publishJackpotWon({
      data: {
        jackpotStatus: record,
        jackpotSymbol: group.symbol.toLowerCase(),
        jackpotName: group.jackpotGroupLabel,
      },
      type: this.findJackpotConfigType(id),
      key: record.jackpotConfigId,
      winningYou: user?.uuid === record.winningUserUuid,
      username,
    });
  }

  updateWinInJackpotMap(record: Jackpot): void {
    const id = String(Number(record.jackpotConfigId));
    const entry = this.jackpotMap.value.get(id);
    if (!entry) return;
    const { status, winningTicket, winningUserUuid } = record;
    const winningJackpot = {
      ...entry.winningJackpot,
      status,
      winningDateTime: Number(record.winningDateTime),
      winningTicket,
      winningUserUuid,
      jackpotId: Number(record.jackpotId),
      jackpotConfigId: Number(id),
    };
    this.jackpotMap.value.set(id, { ...entry, winningJackpot });
  }

  updateJackpotEvent(configId: number, record: Jackpot): void {
    const id = String(configId);
    const entry = this.jackpotMap.value.get(id);
    if (!entry?.activeJackpot || isOutdated(record, entry.activeJackpot)) return;
    const { amount, ccy, status, jackpotId, lastChangeTime } = record;
    const activeJackpot = { ...entry.activeJackpot, amount, ccy, status, jackpotId, lastChangeTime };
    this.publishJackpotUpdate(new Map(this.jackpotMap.value).set(id, { ...entry, activeJackpot }));
  }

  refreshLiveJackpotConfigs(): void {
    const live = this.jackpotGroups
      .filter((group) => this.isLiveJackpotGroup(group))
      .flatMap(({ jackpotConfigList }) => jackpotConfigList ?? [])
      .filter((config) => this.isLiveJackpotConfig(config, config.jackpotType));
    this.publishLiveJackpotConfigs(live);
  }

  isLiveJackpotGroup(group: JackpotGroup | null | undefined): boolean {
    return (
      group?.category === SPORTS &&
      !!group.jackpotConfigList?.some((config) => this.isLiveJackpotConfig(config, config.jackpotType))
    );
  }

  /** A jackpot on specific matches is over once it is won. */
  isLiveJackpotConfig({ id, jackpotOnLiveMatches }: SportsJackpotConfig, type: string): boolean {
    if (type === SportsJackpotType.SB_LIVE) return true;
    return (
      type === SportsJackpotType.SB_EVENT_LIVE && !!jackpotOnLiveMatches && !this.isActiveSameAsWinJP(id)
    );
  }

  isActiveSameAsWinJP(configId: number): boolean {
    const active = this.getJackpot(configId, 'activeJackpot');
    const won = this.getJackpot(configId, 'winningJackpot');
    return !!active && !!won && Number(active.jackpotConfigId) === Number(won.jackpotConfigId);
  }

  getJackpot(configId: number, field: 'activeJackpot' | 'winningJackpot'): Jackpot | null {
    return this.jackpotMap.value.get(String(configId))?.[field] ?? null;
  }

  findLiveMatchJPConfig(matchId: number | string): SportsJackpotConfig[] {
    return this.getLiveJackpotConfigs().filter(
      (config) => config.jackpotType === SportsJackpotType.SB_EVENT_LIVE && isOnMatch(config, matchId),
    );
  }

  findLiveMatchJPGroupWithConfig(configId: number): JackpotGroup | null | undefined {
    if (!this.arrayNotEmpty(this.jackpotGroups)) return null;
    return this.jackpotGroups.find(({ jackpotConfigList }) =>
      jackpotConfigList?.some(({ id }) => id === configId),
    );
  }

  findJPGroupsForSpecificJPType(type: string): JackpotGroup[] {
    const hasBegun = ({ jackpotType, dateStart }: SportsJackpotConfig) =>
      jackpotType === type && dateStart <= Date.now();
    return this.sorted(
      this.jackpotGroups.filter(
        ({ category, jackpotConfigList }) => category === SPORTS && jackpotConfigList?.some(hasBegun),
      ),
    );
  }

  findLiveMatchesWithJackpotConfiguration(type: string): LiveMatchJackpot[] {
    return this.findJPGroupsForSpecificJPType(type).flatMap((group) => {
      const config = group.jackpotConfigList?.find(({ id }) => this.jackpotMap.value.has(String(id)));
      const entry = config && this.jackpotMap.value.get(String(config.id));
      return entry ? [this.createReturnJackpotStructure(entry, group, config)] : [];
    });
  }

  createReturnJackpotStructure(
    { activeJackpot = null, winningJackpot = null }: JackpotDataEntry,
    { imageUrl, symbol }: JackpotGroup,
    { id, jackpotName: name }: SportsJackpotConfig,
  ): LiveMatchJackpot {
    return { imageUrl, symbol: symbol.toLowerCase(), id, name, activeJackpot, winningJackpot };
  }

  findJackpotConfigType(configId: number | string): string | undefined {
    return configsOf(this.jackpotGroups).find(({ id }) => Number(id) === Number(configId))?.jackpotType;
  }

  /** Returns the ids of all matches that currently have a jackpot. */
  getJackpotMatches(): Set<string> {
    const running = configsOf(this.jackpotGroups).filter(
      ({ id, dateStart }) => dateStart <= Date.now() && !this.isActiveSameAsWinJP(id),
    );
    return new Set(running.flatMap(matchIdsOf));
  }

  getSortValueForMatchId(matchId: number | string): { sortValue: string; symbol: string } | undefined {
    const group = this.jackpotGroups.find(
      ({ jackpotConfigList }) => jackpotConfigList?.[0] && isOnMatch(jackpotConfigList[0], matchId),
    );
    return group && { sortValue: group.sortValue, symbol: group.symbol.toLowerCase() };
  }

  showToastMessage({ key }: SportsJackpotWinEvent): void {
    this.toasts.pushNewToastMessage({
      eventType: ToastEventType.JACKPOT,
      message: `${key} ${this.translate.instant('casino.spinIs')} ${this.translate.instant('casino.won')} `,
      duration: 10,
    });
  }

  getJackpotMap(): ReadonlyMap<string, JackpotDataEntry> {
    return this.jackpotMap.value;
  }

  getJackpotUpdateObs(): Observable<ReadonlyMap<string, JackpotDataEntry>> {
    return this.jackpotMap.asObservable();
  }

  publishJackpotUpdate(map: Map<string, JackpotDataEntry>): void {
    this.jackpotMap.next(map);
  }

  getLiveJackpotConfigs(): readonly SportsJackpotConfig[] {
    return this.liveConfigs.value;
  }

  getLiveJackpotConfigsObs(): Observable<readonly SportsJackpotConfig[]> {
    return this.liveConfigs.asObservable();
  }

  publishLiveJackpotConfigs(configs: readonly SportsJackpotConfig[]): void {
    this.liveConfigs.next(configs);
  }

  getJackpotWonObs(): Observable<SportsJackpotWinEvent> {
    return this.wins.asObservable();
  }

  publishJackpotWon(event: SportsJackpotWinEvent): void {
    this.wins.next(event);
  }

  getJackpotCloseTimeoutObs(): Observable<unknown> {
    return this.closeTimeouts.asObservable();
  }

  publishJackpotCloseTimeout(value: unknown): void {
    this.closeTimeouts.next(value);
  }

  arrayNotEmpty(list: readonly unknown[] | null | undefined): boolean {
    return !!list?.length;
  }

  private sorted(groups: readonly JackpotGroup[]): JackpotGroup[] {
    return groups.toSorted((a, b) => this.texts.alphanumericalCompare(a.sortValue, b.sortValue));
  }
}

function configsOf(groups: readonly JackpotGroup[]): SportsJackpotConfig[] {
  return groups.flatMap(({ jackpotConfigList }) => jackpotConfigList ?? []);
}

function matchIdsOf({ jackpotOnLiveMatches }: SportsJackpotConfig): string[] {
  return jackpotOnLiveMatches ? jackpotOnLiveMatches.split('#') : [];
}

function isOnMatch(config: SportsJackpotConfig, matchId: number | string): boolean {
  return matchIdsOf(config).includes(String(matchId));
}
