import type { InputFormatter } from '../formatted-input';
import { shortYear } from '../short-year';

const digitsUpTo =
  (maximum: number): InputFormatter =>
  (text) =>
    /^\d*$/.test(text) && text.length <= String(maximum).length && Number(text) <= maximum ? text : null;

/** How the card fields format and restrict their input. */
export const CARD_FORMATTERS = {
  /** In groups of four, as printed on the card. */
  cardNumber: (text) =>
    text
      .replace(/[^0-9A-Z]/g, '')
      .replace(/.{4}/g, '$& ')
      .trimEnd(),
  member: (text) => text.replace(/[^a-zčćđšž ]/gi, ''),
  expMonth: digitsUpTo(12),
  expYear: (text) => digitsUpTo(99)(shortYear(text)),
  cvv2: digitsUpTo(9999),
} satisfies Record<string, InputFormatter>;
