/** The outside bet builders: the feed whose matches each knows, and the field in which its bets are paid in. */
export const BET_BUILDERS = {
  exefeed: { feed: 'BA', field: 'bbt' },
  betgenius: { feed: 'BG', field: 'bgm' },
} as const;

export type BetBuilderProvider = keyof typeof BET_BUILDERS;

/** Undefined for a match that no builder knows. */
export function betBuilderFor(externalId: string | null | undefined): BetBuilderProvider | undefined {
  const providers = Object.keys(BET_BUILDERS) as BetBuilderProvider[];
  return providers.find((provider) => externalId?.startsWith(BET_BUILDERS[provider].feed));
}
