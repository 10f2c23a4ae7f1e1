import { type Random, seededRandom, pick } from './seeded-random.ts';
import type { Fixture } from './fixture.ts';

/** External providers of a match: odds feed, statistics and video streams. */
export interface Providers {
  readonly feed: FeedCode;
  /** Id of the match at the odds feed. */
  readonly externalId: string;
  /** Id of the match at the statistics provider. */
  readonly brMatchId: number;
  /** Codes of the providers that stream the match, separated by commas. Missing if there is no stream. */
  readonly streamSource?: string;
  readonly imgStreamId?: number;
  readonly feedConstructId?: string;
  /** Id of the match at the provider that brings its own video player. */
  readonly statsPerformId: string;
}

export const FEEDS = ['BR', 'BA', 'BG', 'OP'] as const;
export type FeedCode = (typeof FEEDS)[number];
const FOOTBALL_FEEDS = ['BR', 'BA', 'BG'] as const;
const STREAMS = ['BRS', 'IMG', 'BRS,IMG', 'FC'];

export function providersOf(match: Fixture): Providers {
  const { id, sport } = match;
  const dice = seededRandom('providers', id);
  const feed = feedOf(match, dice);
  const number = id % 100_000_000;
  const streams = dice() < 0.5 ? pick(STREAMS, dice) : undefined;
  return {
    feed,
    externalId: `${feed}_${number}`,
    brMatchId: 50_000_000 + (id % 10_000_000),
    ...(streams && { streamSource: streams, imgStreamId: number, feedConstructId: String(number) }),
    ...(!streams && sport === 'S' && id % 3 === 2 && { streamSource: 'SP' }),
    statsPerformId: `sp${number}`,
  };
}

function feedOf({ sport, league }: Fixture, dice: Random): FeedCode {
  if (league.isAroundTheClock) return 'OP';
  return sport === 'S' ? pick(FOOTBALL_FEEDS, dice) : 'BR';
}
