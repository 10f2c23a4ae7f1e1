import { _ } from '@ngx-translate/core';
import { shownCurrency } from '../../../../core/settings/convert-currency';
import type { IUserInfo } from '../../../../core/user/user-info';
import type { VudoResponse } from '../../../../core/session/vudo-response';
import type { DepositResponse } from '../../../deposits';
import type { AsoftOutcome, MotoCharge } from '../asoft-service';
import type { CardOutcome } from '../../card-outcome/card-outcome';
import { customerSection } from '../../customer-section';

const PAID = 0;
const REFUSED = 2;

const NOT_ENOUGH_MONEY = '51';
const CANCELLED = 'PY20090';

/** Converts a payment for display. It has transaction data only if the processor has tried to charge the card. */
export function outcomeOf(
  { depositRequest, orderDetails }: AsoftOutcome,
  user: IUserInfo | null,
  formatAmount: (amount: number) => string,
): CardOutcome {
  const { status, currency } = depositRequest;
  const isTried = orderDetails?.type === 'valid';
  const amount = orderDetails?.amt == null ? undefined : formatAmount(Number(orderDetails.amt));
  const order = { label: _('payment.orderID'), value: orderDetails?.paymentid };
  const date = { label: _('payment.date'), value: orderDetails?.msgDateTime };
  const transaction = {
    title: _('payment.transaction_data'),
    rows: [
      { label: _('payment.transactionId'), value: orderDetails?.tranid },
      { label: 'Ref', value: orderDetails?.ref },
      { label: _('payment.authCode'), value: orderDetails?.auth },
      date,
      { label: _('payment.Response'), value: orderDetails?.result },
      { label: _('payment.ProcReturnCode'), value: orderDetails?.responsecode },
    ],
  };
  return {
    status,
    reason: status === REFUSED ? orderDetails?.errorTranslation : null,
    amount: status === PAID && amount ? `${amount} ${shownCurrency(currency.ccy)}` : undefined,
    sections: [
      {
        title: _('payment.order_data'),
        rows: isTried ? [order, { label: _('global.amount'), value: amount }] : [order, date],
      },
      ...(isTried ? [transaction] : []),
      customerSection(user),
    ],
  };
}

type ChargeText =
  | 'deposit.payment.error_message1'
  | 'moto.request.successfull.transaction'
  | 'moto.request.transaction.canceled'
  | 'moto.request.transaction.not.authorizes';

/** Throws if the response doesn't say clearly whether the card was charged. */
export function parseChargeResponse(
  { vudoResponseStatus, message, data }: VudoResponse<MotoCharge>,
  translateKey: (text: ChargeText) => string,
): DepositResponse {
  if (vudoResponseStatus === 'ERROR') {
    const reason = data ? translateKey(refusalOf(data)) : message;
    return { isAccepted: false, message: reason || translateKey('deposit.payment.error_message1') };
  }
  if (Number(data?.action) !== 1 || data?.result !== 'CAPTURED')
    throw new Error('The response does not say whether the card was charged');
  return { isAccepted: true, message: translateKey('moto.request.successfull.transaction') };
}

function refusalOf({ result, responsecode, errorCode }: MotoCharge): ChargeText {
  if (result === 'NOT CAPTURED' && responsecode === NOT_ENOUGH_MONEY)
    return 'moto.request.transaction.not.authorizes';
  return errorCode === CANCELLED ? 'moto.request.transaction.canceled' : 'deposit.payment.error_message1';
}
