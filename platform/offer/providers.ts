import { diceOf, pick } from './dice.ts';
import type { Fixture } from './fixture.ts';

/** Who delivers a match: its odds, its statistics, its pictures. */
export interface Providers {
  /** The code of the odds feed. */
  readonly feed: FeedCode;
  /** The match at the feed. */
  readonly externalId: string;
  /** The match at the statistics provider. */
  readonly brMatchId: number;
  /** The codes of the stream providers that carry the match, where there is a picture. */
  readonly streamSource?: string;
  readonly imgStreamId?: number;
  readonly feedConstructId?: string;
  /** The match at the vendor who brings his own player. */
  readonly statsPerformId: string;
}

export const FEEDS = ['BR', 'BA', 'BG', 'OP'] as const;
export type FeedCode = (typeof FEEDS)[number];
const FOOTBALL_FEEDS = ['BR', 'BA', 'BG'] as const;
const STREAMS = ['BRS', 'IMG', 'BRS,IMG', 'FC'];

export function providersOf({ id, sport, league }: Fixture): Providers {
  const dice = diceOf('providers', id);
  const feed: FeedCode = league.always ? 'OP' : sport === 'S' ? pick(FOOTBALL_FEEDS, dice) : 'BR';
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
