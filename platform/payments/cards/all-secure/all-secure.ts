import { forUsers } from '../../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../../http/envelope.ts';
import { htmlPage } from '../../../http/html-page.ts';
import { type Router, reply } from '../../../http/router.ts';
import { EXTERNAL_PATH } from '../../../third-party/third-party-settings.ts';
import type { Platform } from '../../../platform.ts';
import { type LocalizedText, translate, localizedText } from '../../../texts/localized-text.ts';
import { OWN_LIMIT, createDepositCheck } from '../../deposit-limits.ts';
import type { CardPayments, CardOrder } from '../card-payments.ts';
import { rejectDuplicates } from '../reject-duplicates.ts';
import { BEYOND_LIMITS, CANCELLED } from '../test-cards.ts';
import { registerCardFields } from './card-fields.ts';

const GATEWAY = 'ALLSECURE';
const BASE_PATH = '/cards/all-secure';

const TEXTS = {
  title: localizedText('Plaćanje karticom', 'Card payment', 'Плаќање со картичка'),
  paid: localizedText('Uplata je uspela.', 'The payment was successful.', 'Уплатата е успешна.'),
  waiting: localizedText(
    'Uplata još nije potvrđena.',
    'The payment is not confirmed yet.',
    'Уплатата сѐ уште не е потврдена.',
  ),
  back: localizedText('Nazad na sajt', 'Back to the site', 'Назад кон страницата'),
  card: localizedText(
    'Kartica nije prihvaćena. Unesite podatke ponovo.',
    'The card was not accepted. Please enter its details again.',
    'Картичката не е прифатена. Внесете ги податоците повторно.',
  ),
  notSaved: localizedText(
    'Ova kartica nije sačuvana.',
    'This card is not saved.',
    'Оваа картичка не е зачувана.',
  ),
  refused: localizedText(
    'Banka nije odobrila plaćanje.',
    'The bank has not approved the payment.',
    'Банката не го одобри плаќањето.',
  ),
} satisfies Record<string, LocalizedText>;

const REFUSALS: Readonly<Record<string, LocalizedText>> = {
  '51': localizedText(
    'Na kartici nema dovoljno novca.',
    'The card has insufficient funds.',
    'На картичката нема доволно пари.',
  ),
  [BEYOND_LIMITS]: OWN_LIMIT,
  [CANCELLED]: localizedText(
    'Odustali ste od plaćanja.',
    'You have cancelled the payment.',
    'Се откажавте од плаќањето.',
  ),
};
const refusalOf = (code: string) => REFUSALS[code] ?? TEXTS.refused;

function resultText({ result }: CardOrder): LocalizedText {
  if (!result) return TEXTS.waiting;
  return result.isPaid ? TEXTS.paid : refusalOf(result.code);
}

interface Payment {
  readonly order: CardOrder;
  /** Page from which the user has come. */
  readonly returnTo: string;
}

/** Gateway with its own script, which reads the card in the client's page and gives the client a token. */
export function registerAllSecure(external: Router, platform: Platform, cardPayments: CardPayments): void {
  const { vudo, sessions, edition } = platform;
  const gateway = external.withPrefix(BASE_PATH);
  const typed = registerCardFields(gateway, edition.instanceParameters['allSecure.publicIntegrationKey']);
  const refusalFor = createDepositCheck(
    platform,
    'VUDO_ALLSECURE_MIN_DEPOSIT_AMOUNT',
    'VUDO_ALLSECURE_MAX_DEPOSIT_AMOUNT',
  );
  /** Payments by the UUID of their order. */
  const payments = new Map<string, Payment>();

  vudo.post(
    '/allsecure/debit.json',
    forUsers(
      sessions,
      rejectDuplicates(async (account, exchange) => {
        const refuse = (text: LocalizedText) => refused(translateFor(exchange, text));
        const query = Object.fromEntries(exchange.query);
        const { transactionToken = '', referenceUuid = '', redirectUrl: returnTo = '' } = query;
        const amount = Number(query['amount']);
        const refusal = refusalFor(account, amount);
        if (refusal) return refuse(refusal);
        const card = typed.takeCvv(referenceUuid)
          ? cardPayments.savedCardsOf(account, GATEWAY).find(({ token }) => token === referenceUuid)
          : typed.take(transactionToken);
        if (!card) return refuse(TEXTS.card);

        const order = cardPayments.open(account, GATEWAY, amount);
        if (query['withRegister'] === 'true') order.cardToSave = card;
        payments.set(order.uuid, { order, returnTo });
        const site = `http://${exchange.header('host')}`;
        const actionUrl = `${site}${EXTERNAL_PATH}${BASE_PATH}/results/${order.uuid}`;
        const bank = await cardPayments.charge(order, card, actionUrl, exchange);
        if ('checkAt' in bank) return accepted({ actionType: 'REDIRECT', actionUrl: site + bank.checkAt });
        if (!bank.result.isPaid) return refuse(refusalOf(bank.result.code));
        return accepted({ actionType: 'FINISHED', actionUrl });
      }),
    ),
  );

  /** Shows the result of a payment, in an iframe of the client or after the bank's page. */
  gateway.get('/results/:uuid', ({ params }) => {
    const payment = payments.get(params['uuid']!);
    if (!payment) return reply(404, 'Unknown payment');
    const { order, returnTo } = payment;
    const textOf = (text: LocalizedText) => translate(text, edition.defaultLanguage);
    // Leaves the iframe, or the whole site would open within the client's dialog.
    const returnLink = /^https?:/.test(returnTo)
      ? `<a class="button" target="_top" href="${encodeURI(returnTo)}">${textOf(TEXTS.back)}</a>`
      : '';
    return htmlPage(
      edition.defaultLanguage,
      textOf(TEXTS.title),
      `<p>${textOf(resultText(order))}</p>${returnLink}`,
    );
  });

  vudo.get(
    '/allsecure/getSavedCards.json',
    forUsers(sessions, (account) =>
      cardPayments.savedCardsOf(account, GATEWAY).map(({ maskedNumber, token, brand, orderUuid }) => ({
        cardNumber: maskedNumber,
        externalId: token,
        cardBrand: brand,
        paymentId: orderUuid,
      })),
    ),
  );
  vudo.post(
    '/allsecure/deleteCard.json',
    forUsers(sessions, (account, exchange) => {
      const { cardNumber, referenceUuid, merchantTransactionId } = Object.fromEntries(exchange.query);
      const isRemoved = cardPayments.remove(
        account,
        ({ maskedNumber, token, orderUuid }) =>
          maskedNumber === cardNumber && token === referenceUuid && orderUuid === merchantTransactionId,
      );
      return { VudoResponse: isRemoved ? accepted() : refused(translateFor(exchange, TEXTS.notSaved)) };
    }),
  );
}
