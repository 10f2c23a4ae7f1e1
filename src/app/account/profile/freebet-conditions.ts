import { escapeHtml } from '../../core/overlays/escape-html';
import type { FreebetBonusInfo } from '../user/user-accounts';

export interface TurnoverCondition {
  readonly text:
    | 'bonus_turnover_condition.one_event'
    | 'bonus_turnover_condition.two_or_three_events'
    | 'bonus_turnover_condition.more_events';
  /**
   * Values for the placeholders: number of events, minimum odds of each, and the share of the stake that counts.
   */
  readonly values: readonly string[];
}

/** Parses "events;odds;percent#events;odds;percent". Incomplete conditions are skipped. */
export function turnoverConditions(setting: string): TurnoverCondition[] {
  return setting.split('#').flatMap((item) => {
    const [events = '', odd, share] = item.split(';');
    const count = parseInt(events, 10);
    if (!count || !odd || !share) return [];
    return [{ text: textFor(count), values: [String(count), odd, `${share}%`] }];
  });
}

function textFor(events: number): TurnoverCondition['text'] {
  if (events === 1) return 'bonus_turnover_condition.one_event';
  if (events <= 3) return 'bonus_turnover_condition.two_or_three_events';
  return 'bonus_turnover_condition.more_events';
}

/** Returns the text as HTML, with each "%s" replaced by the next value in bold. */
export function fillPlaceholders(text: string, values: readonly string[]): string {
  return values.reduce((filled, value) => filled.replace('%s', () => `<b>${escapeHtml(value)}</b>`), text);
}

/** Returns how much of the required turnover is reached, in percent; `null` if none is required. */
export function turnoverProgress({ requiredTurnover, diff }: FreebetBonusInfo): number | null {
  return requiredTurnover ? Math.round((1 - diff / requiredTurnover) * 10_000) / 100 : null;
}

/** Returns how many times the bonus must be staked, e.g. "5x". */
export function turnoverMultiple({ requiredTurnover, bonusAmount }: FreebetBonusInfo): string | null {
  return bonusAmount ? `${requiredTurnover / bonusAmount}x` : null;
}
