import { plainText } from '../../core/overlays/plain-text';
import type { FreebetBonusInfo } from '../user/user-accounts';

export interface TurnoverCondition {
  readonly text:
    | 'bonus_turnover_condition.one_event'
    | 'bonus_turnover_condition.two_or_three_events'
    | 'bonus_turnover_condition.more_events';
  /** What stands in the places of the text: events, their least odd, and how much of a stake counts. */
  readonly values: readonly string[];
}

/** Reads "events;odd;percent#events;odd;percent"; what lacks one of them says nothing. */
export function turnoverConditions(setting: string): TurnoverCondition[] {
  return setting.split('#').flatMap((item) => {
    const [events = '', odd, share] = item.split(';');
    const count = parseInt(events, 10);
    if (!count || !odd || !share) return [];
    const text =
      count === 1 ? 'one_event' : count === 2 || count === 3 ? 'two_or_three_events' : 'more_events';
    return [{ text: `bonus_turnover_condition.${text}` as const, values: [String(count), odd, `${share}%`] }];
  });
}

/** The values in bold, each in the next "%s" of the text. */
export function filledIn(text: string, values: readonly string[]): string {
  return values.reduce((filled, value) => filled.replace('%s', () => `<b>${plainText(value)}</b>`), text);
}

/** How much of its turnover a bonus has behind it, in percent; null where there is none to reach. */
export function turnoverProgress({ requiredTurnover, diff }: FreebetBonusInfo): number | null {
  return requiredTurnover ? Math.round((1 - diff / requiredTurnover) * 10_000) / 100 : null;
}

/** How many times the bonus is to be staked: "5x". */
export function turnoverMultiple({ requiredTurnover, bonusAmount }: FreebetBonusInfo): string | null {
  return bonusAmount ? `${requiredTurnover / bonusAmount}x` : null;
}
