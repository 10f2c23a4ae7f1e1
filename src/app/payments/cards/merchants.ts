import type { ReceiptSection } from './receipt/receipt';
import { _ } from '@ngx-translate/core';

interface Merchant {
  /** Name and location of the company. */
  readonly line: string;
  readonly taxNumber?: string;
  readonly address: string;
}

/** The company behind each edition, which must be named on card receipts. */
const MERCHANTS: Readonly<Record<string, Merchant>> = {
  korrs: { line: 'Korvan d.o.o., Beograd', taxNumber: '100000000', address: 'Ulica lipa 1' },
  korme: { line: 'Korvan d.o.o., Podgorica', taxNumber: '02000000', address: 'Ulica lipa 2' },
  korba: { line: 'Korvan d.o.o., Sarajevo', address: 'Ulica lipa 3' },
};

/** Rows without a value are shown with their label only. */
export function merchantSection(edition: string | undefined): ReceiptSection {
  const merchant = MERCHANTS[edition ?? ''];
  return {
    title: _('payment.merchant_data'),
    rows: [
      { label: _('payment.merchant'), value: merchant?.line },
      { label: _('payment.merchant.tax_number'), value: merchant?.taxNumber, isBare: true },
      { label: _('ems_mail_address_label'), value: merchant?.address },
    ],
  };
}
