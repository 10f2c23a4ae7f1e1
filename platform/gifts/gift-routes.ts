import type { Account } from '../accounts/accounts.ts';
import { forUsers } from '../accounts/for-users.ts';
import { supportedLanguage } from '../editions/edition.ts';
import { accepted, refused, translateFor } from '../http/envelope.ts';
import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { localizedText } from '../texts/localized-text.ts';
import { type GiftDraft, PROMO_CODE, PROMO_GIFT } from './first-gifts.ts';

const GIFT_NOT_USABLE = localizedText(
  'Poklon trenutno ne možete da iskoristite.',
  'You cannot use this gift now.',
  'Подарокот сега не можете да го искористите.',
);
const NO_SUCH_CODE = localizedText(
  'Kod ne postoji ili je već iskorišćen.',
  'This code does not exist, or you have already used it.',
  'Кодот не постои или е веќе искористен.',
);

export function registerGifts({ vudo, steering, edition, sessions, accounts, gifts }: Platform): void {
  const claimed = new WeakSet<Account>();

  vudo.get(
    '/profile/gifts.html',
    forUsers(sessions, (account, { query }) =>
      gifts.of(account, supportedLanguage(edition, query.get('locale'))),
    ),
  );
  vudo.post(
    '/profile/gift/activate.html',
    forUsers(sessions, (account, exchange) => {
      const { giftUuid = '', bonusId } = Object.fromEntries(exchange.query);
      const isDone = gifts.activate(account, giftUuid, bonusId === undefined ? null : Number(bonusId));
      return isDone ? accepted() : refused(translateFor(exchange, GIFT_NOT_USABLE));
    }),
  );
  vudo.post(
    '/profile/gift/use.html',
    forUsers(sessions, (account, exchange) => {
      const isDone = gifts.use(account, exchange.query.get('giftUuid') ?? '');
      // For this request, clients show the text in `data` instead of `message`.
      return isDone ? accepted() : refused('', translateFor(exchange, GIFT_NOT_USABLE));
    }),
  );
  vudo.post(
    '/profile/assignPromoGift.html',
    forUsers(sessions, (account, exchange) => {
      const isKnown = exchange.query.get('promoCode')?.trim().toUpperCase() === PROMO_CODE;
      if (!isKnown || claimed.has(account)) return refused(translateFor(exchange, NO_SUCH_CODE));
      claimed.add(account);
      gifts.grant(account, PROMO_GIFT);
      return accepted();
    }),
  );

  steering.post('/gifts/:username', ({ params, json }) => {
    const account = accounts.byUsername(params['username']!);
    if (!account) return reply(404, { message: 'There is no such account' });
    gifts.grant(account, { ...PROMO_GIFT, ...json<Partial<GiftDraft>>() });
    return gifts.of(account, edition.defaultLanguage);
  });
}
