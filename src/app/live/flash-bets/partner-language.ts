/** Returns the language code that the flash bets partner uses. Only Bosnian differs. */
export function partnerLanguage(language: string | null | undefined): string | undefined {
  return language === 'ba' ? 'bs' : (language ?? undefined);
}
