import { Service, inject } from '@angular/core';
import { type Observable, ReplaySubject, Subject } from 'rxjs';
import { MessageUtilService } from '../../core/push/message-util-service';
import { type PushFrame, isCompressed } from '../../core/push/push-frame';
import { VudoApi } from '../../core/requests/vudo-api';
import { answerOrNull } from '../../core/session/answer-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { Jackpot } from './jackpot';
import { JackpotHelperService } from './jackpot-helper-service';
import {
  type JackpotData,
  type JackpotEntry,
  type JackpotSettings,
  type JackpotTables,
  jackpotTables,
  noJackpots,
  updateJackpotTables,
} from './jackpot-tables';

export interface JackpotConfig {
  readonly [key: string]: unknown;
  /** Also the routing key of its pushed changes. */
  readonly id?: number | null;
}

/** One of the last wins. */
export interface JackpotWinnerRow {
  readonly firstname?: string | null;
  /** Stands for a winner without a name. */
  readonly locationAdress?: string | null;
  readonly nextValue: number;
  readonly winningTicketCode: string;
  readonly winningDate: number;
  readonly winningTicketUuid: string;
}

/** Descriptions by configuration id. */
export type JackpotConfigInfo = Readonly<Record<string, unknown>>;

/** The operator's own jackpots: loaded when the push channel starts, then kept current by it. */
@Service()
export class JackpotService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly messages = inject(MessageUtilService);
  private readonly sportsJackpots = inject(JackpotHelperService);

  private tables: JackpotTables = noJackpots();
  private configs: readonly JackpotConfig[] | null = null;
  private configInfo: JackpotConfigInfo = {};
  private newestLoad = 0;
  private readonly updates = new Subject<Jackpot>();
  private readonly scheduled = new ReplaySubject<Jackpot>(1);
  private readonly configInfoUpdates = new Subject<JackpotConfigInfo>();

  /** The tables are empty until the answer is in, and stay so when there is none. */
  async loadJackpotData(): Promise<void> {
    const load = ++this.newestLoad;
    this.tables = noJackpots();
    const answer = await answerOrNull(this.api.get<JackpotData>('/jackpot/getJackpotData.json'));
    if (!answer || load !== this.newestLoad) return;
    this.tables = jackpotTables(answer, this.settings());
    if (this.tables.scheduled) this.scheduled.next(this.tables.scheduled);
  }

  /** By configuration id. */
  getJackpotWinners(): Observable<Readonly<Record<string, readonly JackpotWinnerRow[]>>> {
    const days = this.parameters.getIcParameterValue('jackpot.winnersDays');
    return this.api.get('/jackpot/getJackpotWinners.json', { days });
  }

  getJackpotConfigIds(): Observable<JackpotConfig[]> {
    return this.api.get('/jackpot/getJackpotIds.json');
  }

  getJackpotConfigsInfo(configIds: readonly number[]): Observable<JackpotConfigInfo> {
    return this.api.get('/jackpot/getJackpotConfigInfo.json', { configIds });
  }

  getJackpotConfigs(): readonly JackpotConfig[] | null {
    return this.configs;
  }

  saveJackpotConfig(configs: readonly JackpotConfig[]): void {
    this.configs = configs;
  }

  saveJackpotConfigInfoMap(info: JackpotConfigInfo): void {
    this.configInfo = info;
    this.configInfoUpdates.next(info);
  }

  isJackpotConfigMapInitialized(): boolean {
    return Object.keys(this.configInfo).length > 0;
  }

  /** Takes a pushed change; those of sports-betting jackpots are kept by their own service. */
  updateJackpot(frame: PushFrame): void {
    const message = this.messages.decodeMessage<{ data?: Jackpot }>(frame.body, isCompressed(frame));
    if (!message?.data) return;
    const { data } = message;
    if (this.sportsJackpots.isJackpotUpdateForSBJP(Number(data.jackpotConfigId))) {
      this.sportsJackpots.handleJackpotEvent(frame);
      return;
    }
    const record = { ...data, status: Number(data.status), amount: Number(data.amount) };
    updateJackpotTables(this.tables, record);
    if (this.tables.scheduled === record) this.scheduled.next(record);
    this.updates.next(record);
  }

  getJackpotUpdateObservable(): Observable<Jackpot> {
    return this.updates.asObservable();
  }

  getJackpotConfigInfoAsObservable(): Observable<JackpotConfigInfo> {
    return this.configInfoUpdates.asObservable();
  }

  getJackpotCasinoMap(): ReadonlyMap<number, JackpotEntry> {
    return this.tables.casino;
  }

  getJackpotContestMap(): ReadonlyMap<number, JackpotEntry> {
    return this.tables.contest;
  }

  getJackpotTicketTemplateMap(): ReadonlyMap<string, JackpotEntry> {
    return this.tables.ticketTemplate;
  }

  getScheduledJackpot(): Jackpot | null {
    return this.tables.scheduled;
  }

  /** Begins with the one that runs. */
  getScheduledJackpotSubject(): Observable<Jackpot> {
    return this.scheduled.asObservable();
  }

  getLastWin(configId: number): Jackpot | undefined {
    return this.tables.winning.get(configId)?.data;
  }

  private settings(): JackpotSettings {
    const value = <T>(name: string) => this.parameters.getParameterValue<T>(name);
    const contests = value<boolean>('VUDO_SHOW_CONTEST') ? value<string>('B_CONTEST_CODE') : null;
    return {
      levels: {
        BRONZE: value('M_JACKPOT_BRONZE_CONFIG'),
        GOLD: value('M_JACKPOT_GOLD_CONFIG'),
        SILVER: value('M_JACKPOT_SILVER_CONFIG'),
      },
      scheduled: value('JACKPOT_SCHEDULED_CONFIG'),
      ticketTemplates: {
        DAY: value('TICKET_TEMPLATE_CONTEST_DAY'),
        WEEK: value('TICKET_TEMPLATE_CONTEST_WEEK'),
        GLOBAL: value('TICKET_TEMPLATE_CONTEST_GLOBAL'),
      },
      contests: contests ? contests.split('#') : [],
    };
  }
}
