const CODES: Readonly<Record<string, string>> = {
  din: 'RSD',
  eur: 'EUR',
  Eur: 'EUR',
  KM: 'BAM',
  den: 'MKD',
  Sfr: 'CHF',
};

/** Returns the ISO code of a currency that the platform names informally, such as "din" or "KM". */
export function convertCurrency(currency: string): string {
  return CODES[currency] ?? currency;
}

/** Returns the name to show beside an amount. */
export function shownCurrency(currency: string): string {
  return currency === 'din' ? 'RSD' : currency;
}
