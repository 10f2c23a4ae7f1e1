import type { Account } from '../accounts/accounts.ts';
import type { ServerParameters } from '../editions/server-parameters.ts';

/** Server parameters that apply to tickets, with the values for the ticket's owner. */
export interface BetRules {
  readonly lowestStake: number;
  readonly highestStake: number;
  readonly maxMatches: number;
  readonly maxCombinations: number;
  readonly highestWin: number;
  readonly highestLiveWin: number;
  readonly highestWinByRisk: ReadonlyMap<number, number>;
  readonly lowestBonusOdd: number;
  readonly hasLiveBonus: boolean;
  /** Bonus in percent for one match, for two matches and so on. */
  readonly bonusPercents: readonly number[];
  readonly taxRate: number;
  readonly taxType: string;
  readonly untaxedWin: number;
  /** Higher cash-outs need the operator's approval. */
  readonly highestAutomaticCashOut: number;
  /** Time for answering changed terms: in minutes, and in seconds for live tickets. */
  readonly minutesToAnswer: number;
  readonly secondsToAnswerLive: number;
}

export function betRulesFor(parameters: ServerParameters, owner: Account | null): BetRules {
  const number = (name: string, fallback: number) => {
    const value = parameters.valueFor(owner, name);
    return value === undefined || value === '' ? fallback : Number(value);
  };
  const text = (name: string) => String(parameters.valueFor(owner, name) ?? '');
  const pairs = text('BONUS_PARAMETERS').split('#').slice(1).map(Number);
  return {
    lowestStake: number('BET_MINIMALNA_UPLATA', 0),
    highestStake: number('BET_MAKSIMALNA_UPLATA', Infinity),
    maxMatches: number('BET_MAX_BROJ_UTAKMICA', Infinity),
    maxCombinations: number('BET_MAX_BROJ_KOMBINACIJA', Infinity),
    highestWin: number('BET_MAKSIMALNA_ISPLATA', Infinity),
    highestLiveWin: number('BET_LIVE_MAX_ISPLATA', Infinity),
    highestWinByRisk: new Map(
      text('BET_MAX_PAYOUT_PER_RISK_LEVEL')
        .split('#')
        .map((entry) => entry.split(';').map(Number))
        .filter((entry): entry is [number, number] => entry.length === 2),
    ),
    lowestBonusOdd: number('BET_MINIMALNA_KVOTA_ZA_BONUS', 0),
    hasLiveBonus: parameters.valueFor(owner, 'BET_LIVE_HAS_BONUS') === true,
    bonusPercents: pairs.filter((_, i) => i % 2 === 1),
    taxRate: number('BET_TAXRATE', 0),
    taxType: text('BET_TAX_TYPE'),
    untaxedWin: number('BET_MAX_NEOPOREZIVI_DOBITAK', 0),
    highestAutomaticCashOut: number('B_PREPAYMENT_MIN_AUTHORIZATION_AMOUNT', Infinity),
    minutesToAnswer: number('VUDO_AUTH_CHANGED_TICKET_IUSER_DURATION', 1),
    secondsToAnswerLive: number('VUDO_AUTH_CHANGED_LIVE_TICKET_IUSER_DURATION', 30),
  };
}
