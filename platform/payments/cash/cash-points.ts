import { randomInt, randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import type { Platform } from '../../platform.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { PAYOUT_PROVIDERS } from '../withdrawals.ts';

/** Places that pay out cash. `maxPayout` is a multiple of the lowest stake. */
const POINTS = [
  { id: 'D-011', name: 'Depozitron Karpoš', address: 'Partizanska 14', city: 'Skopje', maxPayout: 5000 },
  { id: 'D-027', name: 'Depozitron Centar', address: 'Makedonija 3', city: 'Skopje', maxPayout: 2000 },
  { id: 'D-104', name: 'Depozitron Bitola', address: 'Širok sokak 41', city: 'Bitola', maxPayout: 500 },
];

const TEXTS = {
  unknown: localizedText(
    'Na ovom mestu ne možemo da isplatimo novac.',
    "We can't pay out money there.",
    'На ова место не можеме да исплатиме пари.',
    'Na ovom mjestu ne možemo da isplatimo novac.',
  ),
  nothing: localizedText(
    'Ova isplata više ne može da se otkaže.',
    'This withdrawal can no longer be cancelled.',
    'Оваа исплата повеќе не може да се откаже.',
  ),
} satisfies Record<string, LocalizedText>;

/** External network that pays out cash. The user needs the code that is sent to their phone. */
export function registerCashPoints({ vudo, edition, sessions, withdrawals }: Platform): void {
  const bound = (end: 'MIN' | 'MAX') =>
    Number(edition.serverParameters[`VUDO_ACKRILA_${end}_WITHDRAWAL_AMOUNT`]?.[1]);
  const refusalOf = (account: Account, amount: number) =>
    withdrawals.refusalOf(account, amount, bound('MIN'), bound('MAX'));
  const pointsFor = (amount: number) =>
    POINTS.filter(({ maxPayout }) => amount <= maxPayout * edition.lowestStake).map(
      ({ maxPayout: _, ...point }) => point,
    );
  /** Second id of a withdrawal. The network accepts either id. */
  const references = new WeakMap<object, string>();

  vudo.get(
    '/ackrila/locations/:amount.json',
    forUsers(sessions, (account, exchange) => {
      const amount = Number(exchange.params['amount']);
      const refusal = refusalOf(account, amount);
      return refusal && !refusal.code
        ? refused(translateFor(exchange, refusal.text))
        : accepted({ locationList: pointsFor(amount) });
    }),
  );
  vudo.post(
    '/ackrila/withdrawal/create/request.json',
    forUsers(sessions, (account, exchange) => {
      const { location, amount } = exchange.json<{ location?: { id?: string }; amount: number }>();
      const refusal = refusalOf(account, amount);
      if (refusal) return refused(translateFor(exchange, refusal.text), refusal.code);
      const point = pointsFor(amount).find(({ id }) => id === location?.id);
      if (!point) return refused(translateFor(exchange, TEXTS.unknown));

      const request = withdrawals.reserve(account, {
        amount,
        depositAccount: PAYOUT_PROVIDERS.cashPoint,
        additionalInfo: JSON.stringify({ location: point }),
      });
      const ref_ext_tx_id = randomUUID();
      references.set(request, ref_ext_tx_id);
      const phone = account.details['phoneNumber'];
      console.log(`Message to ${phone}: your code at ${point.name} is ${randomInt(100_000, 1_000_000)}`);
      return accepted({ ...request, location: point, ref_ext_tx_id });
    }),
  );
  vudo.post(
    '/ackrila/external/cancel/request.json',
    forUsers(sessions, (account, exchange) => {
      const { withdrawal } = account;
      const [id, transaction] = ['locationId', 'transactionId'].map((name) => exchange.query.get(name));
      const isKnown =
        withdrawal?.depositAccount === PAYOUT_PROVIDERS.cashPoint &&
        JSON.parse(withdrawal.additionalInfo!).location.id === id &&
        (transaction === withdrawal.uuid || transaction === references.get(withdrawal));
      if (!isKnown) return refused(translateFor(exchange, TEXTS.nothing));
      withdrawals.release(account);
      return accepted();
    }),
  );
}
