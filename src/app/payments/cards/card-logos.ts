/** Logos of cards and gateways: name, CSS class, and the instance parameter with the address of the link. */
const LOGOS = {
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

export type CardLogo = keyof typeof LOGOS;

export function cardLogos(
  logos: readonly CardLogo[],
  siteOf: (parameter: string) => string | null | undefined,
) {
  return logos.map((logo) => {
    const [name, cssClass, site] = LOGOS[logo];
    return { name, classes: `payment--card ${cssClass}`, link: siteOf(site) };
  });
}
