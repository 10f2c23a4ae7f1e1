import { _ } from '@ngx-translate/core';
import { shownCurrency } from '../../../../core/settings/convert-currency';
import type { IUserInfo } from '../../../../core/user/user-info';
import type { CardOutcome } from '../../card-outcome/card-outcome';
import { customerSection } from '../../customer-section';
import { merchantSection } from '../../merchants';
import type { CardOrder, CardOrderOutcome } from '../payment-card-service';

const PAID = 0;

/** Fields for the bank's page, which requires this order. */
export const orderFields = (order: CardOrder, shopUrl: string) => ({
  clientid: order.clientid,
  storetype: order.storetype,
  hash: order.hash,
  trantype: order.trantype,
  amount: order.amountStr,
  currency: order.currency,
  oid: order.oid,
  okUrl: order.okUrl,
  failUrl: order.failUrl,
  lang: order.lang,
  rnd: order.rnd,
  instalment: '',
  shopUrl,
  DimCriteria1: 'MOBILE',
  hashAlgorithm: 'ver2',
});

/**
 * Returns `null` if the order belongs to another user. Transaction data exists only if the bank has tried to
 * charge the card.
 */
export function outcomeOf(
  response: CardOrderOutcome | null,
  user: IUserInfo | null,
  edition: string | undefined,
  formatAmount: (amount: number) => string,
): CardOutcome | null {
  const { depositRequest: order, transactionalInfo: transaction } = response ?? {};
  if (!order) return null;
  const { status, currency } = order;
  const isPaid = status === PAID;
  const amount = isPaid ? `${formatAmount(order.amount)} ${shownCurrency(currency.ccy)}` : undefined;
  if (!transaction) return { status, amount, sections: [] };

  const orderId = { label: _('payment.orderID'), value: order.uuid };
  const transactionId = { label: _('transactionId'), value: transaction.transId };
  const authorization = [
    { label: _('payment.authCode'), value: transaction.authCode },
    { label: _('payment.date'), value: transaction.trxDate },
    { label: _('payment.Response'), value: transaction.response },
    { label: _('payment.mdStatus'), value: transaction.mdStatus },
    { label: _('payment.ProcReturnCode'), value: transaction.procReturnCode },
  ];
  const sections = [
    {
      title: _('payment.order_data'),
      rows: isPaid ? [orderId, { label: _('global.amount'), value: amount }] : [orderId],
    },
    {
      title: _('payment.transaction_data'),
      rows: isPaid ? [transactionId, ...authorization] : [transactionId],
    },
    customerSection(user),
    merchantSection(edition),
  ];
  return { status, amount, sections };
}
