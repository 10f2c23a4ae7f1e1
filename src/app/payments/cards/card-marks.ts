/** Logos of cards and gateways: name, CSS class, and the instance parameter with the address of the link. */
const MARKS = {
  mastercardSecure: ['ID Check', 'payment-card-link-mastercard', 'cardSites.mastercardSecure'],
  maestro: ['Maestro', 'payment-card-link-maestro', 'cardSites.mastercardSecure'],
  visaVerified: ['Verified by Visa', 'payment-card-link-visa', 'cardSites.visaVerified'],
  dina: ['DinaCard', 'payment-card-dina', 'cardSites.dina'],
  visa: ['Visa', 'payment-card-visa', 'cardSites.visaSecure'],
  mastercard: ['Mastercard', 'payment-card-mastercard', 'cardSites.mastercard'],
  visaSecure: ['Visa Secure', 'payment-card-visa-secure', 'cardSites.visaSecure'],
  monri: ['Monri', 'payment-card-link-monri', 'paymentSites.monri'],
  novaBanka: ['Nova Banka', 'payment-card-nova-banka', 'paymentSites.novaBanka'],
} as const;

export type CardMark = keyof typeof MARKS;

export function cardMarks(
  marks: readonly CardMark[],
  siteOf: (parameter: string) => string | null | undefined,
) {
  return marks.map((mark) => {
    const [name, drawing, site] = MARKS[mark];
    return { name, classes: `payment--card ${drawing}`, link: siteOf(site) };
  });
}
