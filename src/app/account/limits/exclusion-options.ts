/** For how long a player can exclude himself: so many months or days. */
export interface ExclusionOption {
  readonly period: number;
  readonly type: 'm' | 'd';
}

/** The operator's list, as in "1_m#3_m#7_d"; what is no period is not offered. */
export function exclusionOptions(token: string | null | undefined): ExclusionOption[] {
  return (token ?? '').split('#').flatMap((item) => {
    const [, period, type] = /^(\d+)_([md])$/.exec(item.trim()) ?? [];
    return period ? [{ period: Number(period), type: type as 'm' | 'd' }] : [];
  });
}

/** The text key of the unit beside its number. */
export const unitOf = ({ period, type }: ExclusionOption) =>
  type === 'm' ? (period === 1 ? 'date.month' : 'date.months') : period === 1 ? 'date.day' : 'date.days';
