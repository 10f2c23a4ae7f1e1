import type { PaymentLogo } from '../../shared-ui/payment-logos/payment-logos';

/**
 * Parses the logos of cards, or of their security programs, from
 * "visa;card;https://…#visa-secure;program;https://…".
 */
export function cardBrands(tokens: string | null | undefined, kind: 'card' | 'program'): PaymentLogo[] {
  return (tokens ?? '')
    .split('#')
    .map((token) => token.split(';'))
    .filter(([, brandKind]) => brandKind === kind)
    .map(([name = '', , link]) => ({ name, classes: `payment--card payment-card-${name}`, link }));
}

export interface ProviderBrand {
  readonly name: string;
  readonly classes: string;
  /** Server parameter that switches the provider on. Without it, only the given `edition` has the provider. */
  readonly switchedBy?: string;
  readonly edition?: string;
  /** Instance parameter with the URL of the provider's site. */
  readonly site?: string;
}

export const ALL_SECURE: ProviderBrand = {
  name: 'AllSecure',
  classes: 'payment--card-m allsecure-logo',
  switchedBy: 'VUDO_ENABLE_ALLSECURE',
  site: 'paymentSites.allSecure',
};

export const PROVIDER_BRANDS: readonly ProviderBrand[] = [
  ALL_SECURE,
  {
    name: 'Monri',
    classes: 'payment--card payment-card-link-monri',
    switchedBy: 'VUDO_ENABLE_MONRI',
    site: 'paymentSites.monri',
  },
  {
    name: 'Tenfore',
    classes: 'payment--card payment-card-tenfore',
    edition: 'korrs',
    site: 'paymentSites.tenfore',
  },
  {
    name: 'Payspot',
    classes: 'payment--card-m payment-card-payspot',
    edition: 'korrs',
    site: 'paymentSites.payspot',
  },
  {
    name: 'AltaPay',
    classes: 'payment--card-m payment-card-altapay',
    switchedBy: 'VUDO_ENABLE_ALTAPAY_PAYMENT',
    site: 'paymentSites.altaPay',
  },
  {
    name: 'Nova Banka',
    classes: 'payment--card payment-card-nova-banka',
    switchedBy: 'VUDO_ASOFT_IPG_ENABLE',
    site: 'paymentSites.novaBanka',
  },
  { name: 'IPS', classes: 'payment--card ips-scan', switchedBy: 'VUDO_ENABLE_SPINE_PAY' },
  { name: 'Kliker', classes: 'payment--card-m kliker-ba-img', switchedBy: 'VUDO_ENABLE_KLIKER' },
  { name: 'Xbon', classes: 'payment--card xbon-logo', switchedBy: 'VUDO_ENABLE_XBON' },
  { name: 'Dopuna', classes: 'payment--card dopuna-logo', edition: 'korba' },
];
