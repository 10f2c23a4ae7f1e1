import { createHmac, randomBytes } from 'node:crypto';
import { htmlPage } from '../../../http/html-page.ts';
import { type Router, reply } from '../../../http/router.ts';
import { EXTERNAL_PATH } from '../../../third-party/third-party-settings.ts';
import type { Platform } from '../../../platform.ts';
import { translate, localizedText } from '../../../texts/localized-text.ts';
import type { CardPayments } from '../card-payments.ts';
import type { OpenCardPage } from '../card-page.ts';

/** Fields that the client passes on to the gateway's form, in the order that the gateway expects. */
export interface FormFields {
  readonly transaction_type: string;
  readonly amount: string;
  readonly authenticity_token: string;
  readonly order_info: string;
  readonly ch_address: string;
  readonly ch_city: string;
  readonly ch_country: string;
  readonly ch_email: string;
  readonly ch_full_name: string;
  readonly ch_phone: string;
  readonly ch_zip: string;
  readonly currency: string;
  readonly digest: string;
  readonly order_number: string;
  readonly language: string;
  readonly whitelisted_pan_tokens: string;
  readonly tokenize_pan_offered: string;
  readonly tokenize_pan: string;
  readonly tokenize_brands: string;
}

/** Key shared by the platform and the gateway. */
const KEY = randomBytes(32);

/** The client sets the language itself, so it isn't part of the signature. */
function digestOf(fields: Readonly<Record<string, string>>): string {
  const named = Object.entries(fields).filter(([name]) => name !== 'digest' && name !== 'language');
  return createHmac('sha512', KEY).update(JSON.stringify(named)).digest('hex');
}

export const signed = (fields: FormFields): FormFields => ({ ...fields, digest: digestOf({ ...fields }) });

const TEXTS = {
  title: localizedText('Plaćanje karticom', 'Card payment', 'Плаќање со картичка'),
  paid: localizedText(
    'Plaćanje je uspelo.',
    'The payment has been made.',
    'Плаќањето успеа.',
    'Plaćanje je uspjelo.',
  ),
  refused: localizedText(
    'Plaćanje nije uspelo. Novac nije skinut sa kartice.',
    'The payment has not been made. No money was taken.',
    'Плаќањето не успеа. Парите не се земени од картичката.',
    'Plaćanje nije uspjelo. Novac nije skinut s kartice.',
  ),
};

/** Stand-in for the gateway's form in an iframe of the client, which takes the card and shows the result. */
export function registerHostedForm(
  external: Router,
  { edition }: Platform,
  cardPayments: CardPayments,
  openPage: OpenCardPage,
): void {
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], edition.defaultLanguage);

  external.post('/cards/form', ({ form }) => {
    const fields = Object.fromEntries(form());
    const order = cardPayments.order(fields['order_number']);
    if (!order || !fields['language'] || fields['digest'] !== digestOf(fields))
      return reply(400, 'Invalid request');
    const tokens = fields['whitelisted_pan_tokens']!.split(',');
    const saved = cardPayments
      .savedCardsOf(order.account, order.gateway)
      .filter(({ token }) => tokens.includes(token));
    return reply(303, '', { Location: openPage(order, `${EXTERNAL_PATH}/cards/form/${order.uuid}`, saved) });
  });
  external.get('/cards/form/:order', ({ params }) => {
    const result = cardPayments.order(params['order'])?.result;
    const text = textOf(result?.isPaid ? 'paid' : 'refused');
    return result ? htmlPage(edition.defaultLanguage, textOf('title'), `<p>${text}</p>`) : reply(404, '');
  });
}
