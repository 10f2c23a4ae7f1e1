import type { LiveHeader } from '../app/offer-data/live/live-records';
import type { EsMatch } from '../app/offer-data/prematch/es-match';
import type { SlipParameters } from '../app/tickets/slip/slip-parameters';
import { Ticket } from '../app/tickets/slip/ticket';
import { TicketMatch } from '../app/tickets/slip/ticket-match';
import { TicketSystem } from '../app/tickets/slip/ticket-system';
import { Tip } from '../app/tickets/slip/tip';
import type {
  LiveBetInput,
  LiveTipInput,
  PrematchBetInput,
  PrematchTipInput,
} from '../app/tickets/slip/tip-inputs';
import {
  happyHourPercent,
  parseBonusTable,
  parseRiskLevelPayouts,
} from '../app/core/settings/structured-parameters';

export const NOW = new Date('2027-03-06T18:00:00+01:00').getTime();

/** Server parameters have names in capital letters, instance parameters in small letters. */
export type Settings = Record<string, unknown>;

export function slipParameters(settings: Settings, now = () => NOW): SlipParameters {
  const value = <T>(name: string) => (settings[name] as T | undefined) ?? null;
  return {
    getParameterValue: value,
    getIcParameterValue: value,
    isIcParameterOn: (name) => settings[name] === 'true',
    getBonusForNumberOfMatches: (count, live) => {
      const text = value<string>(live ? 'BONUS_PARAMETERS_LIVE' : 'BONUS_PARAMETERS');
      const table = text === null ? null : parseBonusTable(text);
      return table && count <= table.maxMatches ? (table.rows[count - 1]?.percent ?? null) : null;
    },
    getBonusHappyHour: () => {
      const text = value<string>('BONUS_HAPPY_HOUR');
      return text === null ? undefined : happyHourPercent(text, new Date(now()));
    },
    getMaxPayoutPerRiskLevel: () => {
      const text = value<string>('BET_MAX_PAYOUT_PER_RISK_LEVEL');
      return text === null ? null : parseRiskLevelPayouts(text);
    },
  };
}

/** Returns a function for random integers below `limit`. The same seed always gives the same numbers. */
export function randomNumbers(seed: number): (limit: number) => number {
  let state = seed;
  return (limit) => {
    state = (state * 48271) % 2147483647;
    return state % limit;
  };
}

/** Creates a match with the given tips. A number stands for a tip with these odds. */
export function matchWith(code: number, tips: readonly (number | Partial<Tip>)[], more = {}): TicketMatch {
  const match = Object.assign(new TicketMatch(), { code, ...more });
  tips.forEach((tip, key) => {
    const fields = typeof tip === 'number' ? { odd: tip } : tip;
    match.tipTypes.set(key + 1, Object.assign(new Tip(), { code: key + 1, ...fields }));
  });
  return match;
}

export interface SystemSketch {
  readonly id?: string;
  readonly hits?: readonly number[];
  /** One entry per match, with its tips. A number stands for a match with a single tip. */
  readonly matches: readonly (number | readonly (number | Partial<Tip>)[])[];
}

export function slipOf(stake: number, sketches: readonly SystemSketch[]): Ticket {
  const ticket = new Ticket(stake, NOW);
  let code = 100;
  for (const { id = 'fix', matches, hits = [matches.length] } of sketches) {
    const system = new TicketSystem(id);
    system.hits = [...hits];
    for (const tips of matches) {
      const match = matchWith(++code, typeof tips === 'number' ? [tips] : tips);
      system.matches.set(match.code, match);
    }
    ticket.systems.set(id, system);
  }
  return ticket;
}

export function prematchTip(
  matchCode: number,
  tipTypeId: number,
  value: number,
  more: { match?: Partial<EsMatch>; special?: string | null } = {},
): [EsMatch, PrematchBetInput, PrematchTipInput] {
  const special = more.special ?? null;
  return [
    {
      matchCode,
      id: matchCode * 10,
      home: 'A',
      away: 'B',
      kickOffTime: NOW + 3_600_000,
      ...more.match,
    } as EsMatch,
    {
      handicapParamValue: special,
      handicapParam: special ?? 'NULL',
      handicapParamDisplay: null,
      description: 'Result',
      betPickGroupId: null,
      specialBetValueType: null,
      betPickCode: tipTypeId + 1000,
      betCode: 7,
      displaySpecifiers: null,
      specialValue: special,
      id: 7,
    },
    {
      tipTypeId,
      tipTypeCodeFromBetPick: tipTypeId,
      name: `Tip ${tipTypeId}`,
      tipTypeGroupName: 'Result',
      value,
      specialValue: special,
      displaySpecifiers: null,
      isLive: false,
    },
  ];
}

export function liveTip(
  matchCode: number,
  liveBetPickCode: number,
  oddValue: number,
  more: { match?: Partial<LiveHeader>; special?: string | null } = {},
): [LiveHeader, LiveBetInput, LiveTipInput] {
  const special = more.special ?? null;
  return [
    {
      matchCode,
      id: matchCode * 10,
      home: 'A',
      away: 'B',
      kickOffTime: NOW - 600_000,
      ...more.match,
    } as LiveHeader,
    {
      specialValue: special,
      handicapParam: special ?? 'NULL',
      liveBetCaption: 'Result',
      betPickGroupId: null,
      displaySpecifiers: null,
      id: 7,
    },
    {
      tipTypeCode: liveBetPickCode + 5000,
      tipTypeCodeFromBetPick: liveBetPickCode + 5000,
      tipTypeGroupName: 'Result',
      liveBetPickCode,
      liveBetPickLabel: String(liveBetPickCode),
      liveBetPickCaption: `Live tip ${liveBetPickCode}`,
      oddValue,
      displaySpecifiers: null,
      specialValue: special,
      isLive: true,
    },
  ];
}
