/** The partner for flash bets knows Bosnian by its usual code. */
export function partnerLanguage(language: string | null | undefined): string | undefined {
  return language === 'ba' ? 'bs' : (language ?? undefined);
}
