/** For how long a player can exclude himself: so many months or days. */
export interface ExclusionOption {
  readonly period: number;
  readonly type: 'm' | 'd';
}

/** The operator's list, as in "1_m#3_m#7_d"; what is no period is not offered. */
export function getSelfExcludeOptionsFromToken(token: string | null | undefined): ExclusionOption[] {
  return (token ?? '').split('#').flatMap((item) => {
    const [, period, type] = /^(\d+)_([md])$/.exec(item.trim()) ?? [];
    return period ? [{ period: Number(period), type: type as 'm' | 'd' }] : [];
  });
}

/** Serbian and its sisters have a plural of their own for 2 to 4 months; the other languages write both alike. */
const PLURALS = new Intl.PluralRules('sr');

/** The text key of the unit beside its number. */
export function unitOf({ period, type }: ExclusionOption) {
  if (type === 'd') return period === 1 ? 'date.day' : 'date.days';
  if (period === 1) return 'date.month';
  return PLURALS.select(period) === 'few' ? 'date.few_months' : 'date.months';
}
