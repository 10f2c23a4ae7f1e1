import { type LaunchValues, token } from './launch-values.ts';

/**
 * The values in the addresses of each provider's games, as strictly as he takes them: their order and what may
 * stand in each. With several rows the first one that fits counts, as for play money and for real.
 */
export const PROVIDER_PAGES: Readonly<Record<string, readonly LaunchValues[]>> = {};

/** Of a provider whose addresses the platform gives out. */
export const PLATFORM_ADDRESS: LaunchValues = { token };
