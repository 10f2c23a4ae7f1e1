import { createDecipheriv } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { currencyOf } from '../../accounts/amounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import { type Exchange, type Router, reply } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../../third-party/third-party-settings.ts';
import type { Platform } from '../../platform.ts';
import { type LocalizedText, localizedText } from '../../texts/localized-text.ts';
import { createDepositCheck } from '../deposit-limits.ts';
import { type CardPayments, type CardOrder, type CardResult, requestOf } from './card-payments.ts';
import type { OpenCardPage } from './card-page.ts';
import { clientPage } from './client-page.ts';
import { rejectDuplicates } from './reject-duplicates.ts';
import { CANCELLED, type Card, readCard } from './test-cards.ts';

const GATEWAY = 'ASOFT';
const PAGE = `${EXTERNAL_PATH}/cards/asoft`;
/** Error code for payments that the cardholder has cancelled. */
const CANCELLED_BY_OWNER = 'PY20090';
const REFUSED = '05';

const TEXTS = {
  card: localizedText(
    'Podaci o kartici nisu ispravni.',
    'The details of the card are not correct.',
    'Податоците за картичката не се исправни.',
  ),
  refused: localizedText(
    'Banka nije odobrila plaćanje.',
    'The bank has not approved the payment.',
    'Банката не го одобри плаќањето.',
  ),
} satisfies Record<string, LocalizedText>;

/** Gateway that takes cards on its own page, or charges a card at once from encrypted card data. */
export function registerAsoft(
  external: Router,
  platform: Platform,
  cardPayments: CardPayments,
  openPage: OpenCardPage,
): void {
  const { vudo, sessions, edition } = platform;
  const refusalOf = createDepositCheck(
    platform,
    'VUDO_MIN_EMS_REQUEST_AMOUNT',
    'VUDO_MAX_EMS_REQUEST_AMOUNT',
  );
  const openPayments = new Map<string, { readonly order: CardOrder; readonly returnTo: string }>();

  const initPayment = (account: Account, exchange: Exchange) => {
    const amount = Number(exchange.params['amount']);
    const refusal = refusalOf(account, amount);
    if (refusal) return { VudoResponse: refused(translateFor(exchange, refusal)) };
    const order = cardPayments.open(account, GATEWAY, amount);
    const site = `http://${exchange.header('host')}`;
    const paymentid = paymentIdOf(order);
    const returnTo = `${clientPage(exchange, edition, 'asoft-payment')}/${order.uuid}`;
    openPayments.set(paymentid, { order, returnTo });
    return { VudoResponse: accepted({ browserRedirectionURL: site + PAGE, paymentid }) };
  };
  vudo.get('/asoft/initUrl/:amount/:platform/.json', forUsers(sessions, initPayment));
  vudo.get('/asoft/initUrl/:amount/:platform/:promoCode.json', forUsers(sessions, initPayment));
  external.get('/cards/asoft', ({ query }) => {
    const payment = openPayments.get(query.get('paymentID') ?? '');
    return payment
      ? reply(303, '', { Location: openPage(payment.order, payment.returnTo) })
      : reply(404, 'Unknown payment');
  });

  vudo.post(
    '/checkAsoftRequest.json',
    forUsers(sessions, (account, exchange) => {
      const order = cardPayments.order(exchange.query.get('reqUuid'));
      if (order?.account !== account || order.gateway !== GATEWAY) return null;
      return {
        depositRequest: { ...requestOf(order), currency: { ccy: currencyOf(edition) } },
        orderDetails: detailsOf(order, translateFor(exchange, TEXTS.refused)),
      };
    }),
  );
  vudo.get(
    '/asoft/requests/all.json',
    forUsers(sessions, (account) => cardPayments.ordersOf(account, GATEWAY).map(requestOf)),
  );

  vudo.post(
    '/asoft/createMotoPayment.json',
    forUsers(
      sessions,
      rejectDuplicates(async (account, exchange) => {
        const { amount, encryptedMessage } = exchange.json<{ amount: number; encryptedMessage: unknown }>();
        const refusal = refusalOf(account, amount);
        if (refusal) return refused(translateFor(exchange, refusal));
        const card = decrypted(String(encryptedMessage), String(edition.properties['asoftMotoPrivateKey']));
        if (card?.brand !== 'dinacard') return refused(translateFor(exchange, TEXTS.card));
        const order = cardPayments.open(account, GATEWAY, amount);
        const bank = await cardPayments.charge(order, card, '', exchange);
        // This payment has no page where the user could confirm it, so it's refused if the bank asks for that.
        return chargeOf('result' in bank ? bank.result : cardPayments.recordResult(order, REFUSED));
      }),
    ),
  );
}

/** The gateway has its own payment ids. */
const paymentIdOf = ({ uuid }: CardOrder) => `1000${parseInt(uuid.slice(0, 8), 16)}`;

/** Returns the result of a payment, in the format of the gateway. */
function detailsOf(order: CardOrder, refusal: string) {
  const { amount: amt, result, requestDate } = order;
  const paymentid = paymentIdOf(order);
  const msgDateTime = new Date(result?.date ?? requestDate).toLocaleString('sr-Latn');
  if (!result || result.code === CANCELLED) return { paymentid, type: 'error', msgDateTime };
  return {
    paymentid,
    type: 'valid',
    amt,
    msgDateTime,
    tranid: `2000${paymentid}`,
    ref: order.uuid.slice(0, 8),
    auth: result.approvalCode,
    result: result.isPaid ? 'CAPTURED' : 'NOT CAPTURED',
    responsecode: result.code,
    errorTranslation: result.isPaid ? null : refusal,
  };
}

const chargeOf = ({ isPaid, code }: CardResult) => {
  if (isPaid) return accepted({ action: 1, result: 'CAPTURED', responsecode: code });
  const errorCode = code === CANCELLED ? CANCELLED_BY_OWNER : null;
  return refused('', { action: 2, result: 'NOT CAPTURED', responsecode: code, errorCode });
};

/** Returns `null` if the data wasn't encrypted with the platform's key or isn't a valid card. */
function decrypted(message: string, base64Key: string): Card | null {
  try {
    const key = Buffer.from(base64Key, 'base64');
    const cipher = createDecipheriv(`aes-${key.length * 8}-ecb`, key, null);
    const record = JSON.parse(cipher.update(message, 'base64', 'utf8') + cipher.final('utf8'));
    const { cardName, cardNumber: number, cvv2: cvv, expYear, expMonth } = record;
    const isRecord = cardName && typeof expYear === 'number' && typeof expMonth === 'number';
    const card = isRecord && readCard({ number, month: String(expMonth), year: String(expYear), cvv });
    return typeof card === 'object' ? card : null;
  } catch {
    return null;
  }
}
