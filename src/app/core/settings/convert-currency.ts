const CODES: Readonly<Record<string, string>> = {
  din: 'RSD',
  eur: 'EUR',
  Eur: 'EUR',
  KM: 'BAM',
  den: 'MKD',
  Sfr: 'CHF',
};

/** The code of a currency that the platform writes as people do. */
export function convertCurrency(currency: string): string {
  return CODES[currency] ?? currency;
}

/** Its name beside an amount. */
export function shownCurrency(currency: string): string {
  return currency === 'din' ? 'RSD' : currency;
}
