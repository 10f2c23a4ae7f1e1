/**
 * The external bet builders. `feed` is the prefix of the external ids of the matches that they support, `field`
 * the field of the pay-in request that holds their bets.
 */
export const BET_BUILDERS = {
  exefeed: { feed: 'BA', field: 'bbt' },
  betgenius: { feed: 'BG', field: 'bgm' },
} as const;

export type BetBuilderProvider = keyof typeof BET_BUILDERS;

/** Returns `undefined` if no bet builder supports the match. */
export function betBuilderFor(externalId: string | null | undefined): BetBuilderProvider | undefined {
  const providers = Object.keys(BET_BUILDERS) as BetBuilderProvider[];
  return providers.find((provider) => externalId?.startsWith(BET_BUILDERS[provider].feed));
}
