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

/** After these numbers Serbian and its sisters have a plural of their own for months: 2 to 4, 22, but not 12. */
const FEW = /(^|[^1])[2-4]$/;

/** The text key of the unit beside its number. */
export function unitOf({ period, type }: ExclusionOption) {
  if (type === 'd') return period === 1 ? 'date.day' : 'date.days';
  if (period === 1) return 'date.month';
  return FEW.test(String(period)) ? 'date.few_months' : 'date.months';
}
