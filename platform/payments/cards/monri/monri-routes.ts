import { randomUUID } from 'node:crypto';
import type { Account } from '../../../accounts/accounts.ts';
import { currencyOf, currencyText } from '../../../accounts/amounts.ts';
import { forUsers } from '../../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../../http/envelope.ts';
import { type Exchange, type Router, reply } from '../../../http/router.ts';
import type { Platform } from '../../../platform.ts';
import { translate, localizedText } from '../../../texts/localized-text.ts';
import { createDepositCheck } from '../../deposit-limits.ts';
import { type CardPayments, type CardOrder, requestOf } from '../card-payments.ts';
import type { OpenCardPage } from '../card-page.ts';
import { CANCELLED } from '../test-cards.ts';
import { type OpenPayment, registerComponents } from './components.ts';
import { registerHostedForm, signed } from './hosted-form.ts';

const MONRI = 'MONRI';

const WRONG_CARD = localizedText(
  'Proverite podatke o kartici.',
  'Please check the card.',
  'Проверете ги податоците за картичката.',
  'Provjerite podatke o kartici.',
);

/** The platform's routes for this gateway, and a stand-in for the gateway itself. */
export function registerMonri(
  external: Router,
  platform: Platform,
  cardPayments: CardPayments,
  openPage: OpenCardPage,
): void {
  const { vudo, sessions, edition } = platform;
  const currency = currencyOf(edition);
  const refusalOf = createDepositCheck(
    platform,
    'VUDO_MIN_EMS_REQUEST_AMOUNT',
    'VUDO_MAX_EMS_REQUEST_AMOUNT',
  );
  /** Payments within the client's page, by the secret for opening the card fields. */
  const secrets = new Map<string, OpenPayment>();

  /** Returns the order, or the reason why it was refused. */
  const open = (account: Account, exchange: Exchange): CardOrder | string => {
    const amount = Number(exchange.query.get('amount') || NaN);
    const refusal = refusalOf(account, amount);
    return refusal ? translateFor(exchange, refusal) : cardPayments.open(account, MONRI, amount);
  };

  vudo.get(
    '/bank/requests/all.json',
    forUsers(sessions, (account) =>
      cardPayments.ordersOf(account, MONRI).map((order) => ({
        ...requestOf(order),
        additionalInfo: order.result?.bankMessage ?? null,
        orderDetails: detailsOf(order) ?? null,
      })),
    ),
  );
  vudo.post(
    '/bank/payin.json',
    forUsers(sessions, (account, exchange) => {
      const order = open(account, exchange);
      if (typeof order === 'string') return reply(500, { order_info: order });
      const isWithSaved = exchange.query.get('useSavedCard') === 'true';
      const cards = isWithSaved ? cardPayments.savedCardsOf(account, MONRI) : [];
      const buyer = buyerOf(account);
      return signed({
        transaction_type: 'purchase',
        amount: String(Math.round(order.amount * 100)),
        authenticity_token: edition.instanceParameters['monriComponentsAuthToken'] ?? '',
        order_info: 'Korvan',
        ch_address: buyer.address,
        ch_city: buyer.city,
        ch_country: buyer.country,
        ch_email: buyer.email,
        ch_full_name: buyer.fullName,
        ch_phone: buyer.phone,
        ch_zip: buyer.zip,
        currency,
        digest: '',
        order_number: order.uuid,
        language: '',
        whitelisted_pan_tokens: cards.map(({ token }) => token).join(','),
        tokenize_pan_offered: 'true',
        tokenize_pan: '',
        tokenize_brands: exchange.header('tokenizeParams') ?? '',
      });
    }),
  );
  vudo.get(
    '/bank/removeSaved.json',
    forUsers(sessions, (account) => cardPayments.remove(account, ({ gateway }) => gateway === MONRI)),
  );
  vudo.get(
    '/monri/savedCards.json',
    forUsers(sessions, (account) => ({
      string: cardPayments.savedCardsOf(account, MONRI).at(-1)?.token ?? '',
    })),
  );
  vudo.post(
    '/monri/components/clientSecret.json',
    forUsers(sessions, (account, exchange) => {
      const order = open(account, exchange);
      if (typeof order === 'string') return refused(order);
      const clientSecret = randomUUID();
      const isWithSaved = exchange.query.get('saveCard') === 'true';
      const savedCard = isWithSaved ? cardPayments.savedCardsOf(account, MONRI).at(-1) : undefined;
      secrets.set(clientSecret, { order, savedCard });
      const buyer = buyerOf(account);
      return accepted({ clientSecret, ...buyer, zip: buyer.zip || null, orderInfo: 'Korvan' });
    }),
  );
  /** Cancels a payment, unless the gateway has already charged the card. */
  vudo.post(
    '/bank/cancelTransaction.json',
    forUsers(sessions, (account, { query }) => {
      const order = cardPayments.order(query.get('orderNumber'));
      if (order?.account !== account) return refused('');
      return cardPayments.recordResult(order, CANCELLED).isPaid ? refused('') : accepted();
    }),
  );

  registerHostedForm(external, platform, cardPayments, openPage);
  const wrongCard = translate(WRONG_CARD, edition.defaultLanguage);
  registerComponents(external, { cardPayments, secrets, currency: currencyText(edition), wrongCard });
}

/** Response details, in the format in which the gateway reports them. */
const detailsOf = ({ result }: CardOrder) =>
  result && `result?approval_code=${result.approvalCode},response_code=${result.code}`;

const buyerOf = ({ info, details }: Account) => ({
  address: `${details['street']} ${details['streetNumber']}`,
  city: String(details['city']),
  country: String(info['country']),
  email: String(info['email']),
  fullName: `${info['firstname']} ${info['lastname']}`,
  phone: String(details['phoneNumber']),
  zip: String(details['zip']),
});
