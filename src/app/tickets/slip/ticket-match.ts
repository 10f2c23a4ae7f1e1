import type { LiveHeader } from '../../offer-data/live/live-records';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import type { ITicketMatch } from '../played/played-ticket';
import type { StoredShape } from './stored-form';
import { STORED_TIP, type Tip } from './tip';

/** The platform's message about a match, from the last attempt to pay the slip in. */
export interface MatchMessage {
  readonly message: string;
  readonly messageCode: number;
  readonly messageParams?: Readonly<Record<number, string>> | null;
}

/** "The odd has changed": the only message that stays when the odd changes again. */
export const ODD_CHANGED = 1003;

/** A match on the slip, with its tips. */
export class TicketMatch {
  /** The key of the match in its system. */
  code = 0;
  home?: string | null;
  away?: string | null;
  round?: number | null;
  leagueId?: number | null;
  leagueName?: string | null;
  leagueShort?: string | null;
  leagueType?: string | null;
  leagueCategory?: string | null;
  ticketPrintType?: number | null;
  /** In the order in which they were added. */
  tipTypes = new Map<number, Tip>();
  leagueRiskLevel?: number | null;
  sport?: string | null;
  /** Milliseconds since the epoch. */
  kickOffTime?: number | null;
  conditions?: string | null;
  feed?: string | null;
  id?: number | null;
  bonusDisabled?: boolean | null;
  hasBonusTip?: boolean | null;
  messages: MatchMessage[] = [];

  addPrematchData(match: EsMatch): this {
    this.copySharedFields(match);
    this.code = match.matchCode;
    this.round = match.round;
    this.kickOffTime = Number(match.kickOffTime);
    this.leagueType = match.leagueType;
    this.leagueCategory = match.leagueCategory;
    this.ticketPrintType = match.ticketPrintType;
    this.leagueRiskLevel = match.leagueRiskLevel;
    this.conditions = match.conditions;
    this.hasBonusTip = match.hasBonusTip;
    return this;
  }

  addMatchLiveData(match: LiveHeader): this {
    this.copySharedFields(match);
    this.code = match.matchCode;
    this.round = match.round;
    this.kickOffTime = Number(match.kickOffTime);
    return this;
  }

  addCopyData(match: ITicketMatch, round: number | null | undefined): this {
    this.copySharedFields(match);
    this.code = match.code;
    this.round = round;
    this.kickOffTime = match.kickOffTime;
    this.leagueCategory = match.leagueCategory;
    this.ticketPrintType = match.ticketPrintType;
    this.leagueRiskLevel = match.leagueRiskLevel;
    this.hasBonusTip = match.hasBonusTip;
    return this;
  }

  addMessage(message: MatchMessage): void {
    this.messages.push(message);
  }

  clearMessages(): void {
    this.messages = [];
  }

  clearMessagesAfterTipUpdate(): void {
    this.messages = this.messages.filter(({ messageCode }) => messageCode === ODD_CHANGED);
  }

  removeMessageByIndex(index: number): void {
    this.messages.splice(index, 1);
  }

  getTipTypesAsArray(): Tip[] {
    return [...this.tipTypes.values()];
  }

  /**
   * Returns the key of the tip with this code. A tip copied from a played ticket can be stored under another
   * code than the one it has in the offer.
   */
  keyOf(code: number): number | undefined {
    if (this.tipTypes.has(code)) return code;
    for (const [key, tip] of this.tipTypes) {
      if ((tip.isLive ? tip.liveBetPickCode : tip.code) === code) return key;
    }
    return undefined;
  }

  /** Returns the tip with this code, see `keyOf`. */
  tipOf(code: number): Tip | undefined {
    return this.tipTypes.get(this.keyOf(code) ?? NaN);
  }

  /** The match's part of the pay-in request. */
  getJson() {
    return {
      code: this.code,
      round: this.round,
      tipTypes: this.getTipTypesAsArray().map((tip) => tip.getJson()),
    };
  }

  private copySharedFields(match: EsMatch | LiveHeader | ITicketMatch): void {
    this.home = match.home;
    this.away = match.away;
    this.leagueId = match.leagueId;
    this.leagueName = match.leagueName;
    this.leagueShort = match.leagueShort;
    this.sport = match.sport;
    this.feed = match.feed;
    this.id = match.id;
    this.bonusDisabled = match.bonusDisabled;
  }
}

export const STORED_MATCH: StoredShape<TicketMatch> = {
  create: () => new TicketMatch(),
  fields: {
    code: 'number',
    home: 'text',
    away: 'text',
    round: 'number',
    leagueId: 'number',
    leagueName: 'text',
    leagueShort: 'text',
    leagueType: 'text',
    leagueCategory: 'text',
    ticketPrintType: 'number',
    tipTypes: { mapOf: () => STORED_TIP, key: 'number' },
    leagueRiskLevel: 'number',
    sport: 'text',
    kickOffTime: 'number',
    conditions: 'text',
    feed: 'text',
    id: 'number',
    bonusDisabled: 'flag',
    hasBonusTip: 'flag',
  },
};
