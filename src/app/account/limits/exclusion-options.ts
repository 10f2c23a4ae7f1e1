/** A self-exclusion period in months ("m") or days ("d"). */
export interface ExclusionOption {
  readonly period: number;
  readonly type: 'm' | 'd';
}

/** Parses the operator's list, e.g. "1_m#3_m#7_d". Items that aren't a period are skipped. */
export function getSelfExcludeOptionsFromToken(token: string | null | undefined): ExclusionOption[] {
  return (token ?? '').split('#').flatMap((item) => {
    const [, period, type] = /^(\d+)_([md])$/.exec(item.trim()) ?? [];
    return period ? [{ period: Number(period), type: type as 'm' | 'd' }] : [];
  });
}

/**
 * Serbian and related languages have a separate plural form for 2 to 4 months. In the other languages,
 * `date.few_months` and `date.months` have the same text.
 */
const PLURALS = new Intl.PluralRules('sr');

/** Returns the text key of the unit that follows the number. */
export function unitOf({ period, type }: ExclusionOption) {
  if (type === 'd') return period === 1 ? 'date.day' : 'date.days';
  if (period === 1) return 'date.month';
  return PLURALS.select(period) === 'few' ? 'date.few_months' : 'date.months';
}
