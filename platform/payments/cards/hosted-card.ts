import { createHash, randomBytes } from 'node:crypto';
import { currencyOf } from '../../accounts/amounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { accepted, refused, translateFor } from '../../http/envelope.ts';
import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { createDepositCheck } from '../deposit-limits.ts';
import { type CardPayments, requestOf } from './card-payments.ts';
import type { OpenCardPage } from './card-page.ts';
import { clientPage } from './client-page.ts';

const GATEWAY = 'INTESA';

/** Names of the fields in the client's form, in the order that the gateway expects. */
const FIELD_NAMES =
  'clientid,storetype,hash,trantype,amount,currency,oid,okUrl,failUrl,lang,' +
  'rnd,instalment,shopUrl,DimCriteria1,hashAlgorithm';
/** Fields that the platform has signed. */
const SIGNED = ['clientid', 'storetype', 'trantype', 'amount', 'currency', 'oid', 'okUrl', 'failUrl', 'rnd'];

/** Gateway of a bank that takes cards on its own page. The client posts a form there that the platform has signed. */
export function registerHostedCard(
  external: Router,
  platform: Platform,
  cardPayments: CardPayments,
  openPage: OpenCardPage,
): void {
  const { vudo, sessions, edition } = platform;
  const refusalOf = createDepositCheck(platform, 'VUDO_MIN_EMS_REQUEST_AMOUNT');
  const storeKey = randomBytes(16).toString('hex');
  const signatureOf = (fields: Readonly<Record<string, string>>) =>
    createHash('sha512')
      .update([...SIGNED.map((name) => fields[name]), storeKey].join('|'))
      .digest('base64');

  vudo.get(
    '/initPayment/:amount/:mobile.json',
    forUsers(sessions, (account, exchange) => {
      const amount = Number(exchange.params['amount']);
      const refusal = refusalOf(account, amount);
      if (refusal) return { betResponse: refused(translateFor(exchange, refusal)), payment: null };
      const { uuid: oid } = cardPayments.open(account, GATEWAY, amount);
      const page = `${clientPage(exchange, edition, 'card-payment')}?reqUuid=${oid}`;
      const fields = {
        clientid: '1300',
        storetype: '3d_pay_hosting',
        trantype: 'Auth',
        currency: currencyOf(edition),
        oid,
        okUrl: page,
        failUrl: page,
        lang: exchange.query.get('locale') ?? edition.defaultLanguage,
        rnd: randomBytes(10).toString('hex'),
      };
      const amountStr = amount.toFixed(2);
      const hash = signatureOf({ ...fields, amount: amountStr });
      return { betResponse: accepted(null, ''), payment: { ...fields, amountStr, hash } };
    }),
  );
  vudo.get(
    '/checkTransaction.json',
    forUsers(sessions, (account, { query }) => {
      const order = cardPayments.order(query.get('reqUuid'));
      if (order?.account !== account || order.gateway !== GATEWAY) return null;
      const { result } = order;
      return {
        depositRequest: { ...requestOf(order), currency: { ccy: currencyOf(edition) } },
        transactionalInfo: result && {
          transId: `T-${order.uuid.slice(0, 8)}`,
          authCode: result.approvalCode,
          trxDate: new Date(result.date).toLocaleString('sr-Latn'),
          response: result.bankMessage,
          mdStatus: '1',
          procReturnCode: result.code,
        },
      };
    }),
  );
  vudo.get(
    '/profile/requests/all.json',
    forUsers(sessions, (account) => cardPayments.ordersOf(account, GATEWAY).map(requestOf)),
  );

  external.post('/cards/hosted-page', ({ form }) => {
    const fields = Object.fromEntries(form());
    const order = cardPayments.order(fields['oid']);
    const isComplete =
      Object.keys(fields).join() === FIELD_NAMES &&
      fields['instalment'] === '' &&
      URL.canParse(fields['shopUrl']!) &&
      fields['DimCriteria1'] === 'MOBILE' &&
      fields['hashAlgorithm'] === 'ver2';
    if (!order || !isComplete || fields['hash'] !== signatureOf(fields)) return reply(400, 'Invalid request');
    return reply(303, '', { Location: openPage(order, fields['okUrl']!) });
  });
}
