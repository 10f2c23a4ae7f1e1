import { accepted, refused, translateFor } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';
import { currencyOf } from './amounts.ts';
import { forUsers } from './for-users.ts';

const GROUPS = { d: 'deposite', b: 'betting', l: 'losses' } as const;
const PERIODS = { d: 'DAY', w: 'WEEK', m: 'MONTH' } as const;

const TEXTS = {
  changed: localizedText(
    'Ograničenje je promenjeno.',
    'Your limit has been changed.',
    'Ограничувањето е променето.',
    'Ograničenje je promijenjeno.',
  ),
  later: localizedText(
    'Više ograničenje važi za dva dana.',
    'A higher limit will apply in two days.',
    'Повисокото ограничување важи за два дена.',
  ),
  wrong: localizedText(
    'Ovo ograničenje nije moguće.',
    'This limit is not allowed.',
    'Ова ограничување не е можно.',
  ),
  excluded: localizedText('Isključeni ste iz igre.', 'You are excluded.', 'Исклучени сте од играта.'),
};

/** Responsible gaming: limits that players set for themselves, and self-exclusion. */
export function registerLimits({ vudo, sessions, edition, limits }: Platform): void {
  const ccy = currencyOf(edition);
  vudo.get(
    '/profile/limits.json',
    forUsers(sessions, (account) => ({ ccy, limits: limits.of(account) })),
  );
  vudo.get(
    '/profile/changeLimit.json',
    forUsers(sessions, (account, exchange) => {
      const { type, period, value = '' } = Object.fromEntries(exchange.query);
      const group = GROUPS[type as keyof typeof GROUPS];
      const time = PERIODS[period as keyof typeof PERIODS];
      const answer = (text: LocalizedText) => ({
        ccy,
        limits: limits.of(account),
        message: translateFor(exchange, text),
      });
      if (!group || !time || !/^[1-9]\d*$/.test(value)) return answer(TEXTS.wrong);
      const { startingFrom } = limits.change(account, group, time, Number(value));
      return answer(startingFrom ? TEXTS.later : TEXTS.changed);
    }),
  );
  vudo.post(
    '/setSelfExcluded.html',
    forUsers(sessions, (account, exchange) => {
      const { period, type } = Object.fromEntries(exchange.form());
      const until = exclusionEnd(type, Number(period));
      if (until === undefined) return refused(translateFor(exchange, TEXTS.wrong));
      account.info = { ...account.info, selfExcluded: true, selfExcludedUntil: until };
      account.refusal = { status: '5', message: until === null ? '' : String(until) };
      sessions.closeAll(account);
      return accepted(null, translateFor(exchange, TEXTS.excluded));
    }),
  );
}

/** Returns the end of an exclusion: `null` if it has no end, `undefined` if the period is invalid. */
function exclusionEnd(type: string | undefined, period: number): number | null | undefined {
  if (type === 'n') return null;
  if (!Number.isInteger(period) || period < 1) return undefined;
  const end = new Date();
  if (type === 'm') end.setMonth(end.getMonth() + period);
  else if (type === 'd') end.setDate(end.getDate() + period);
  else return undefined;
  return end.getTime();
}
