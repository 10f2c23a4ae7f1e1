/*
 * Serves the feed script, the ids of the live tables, and invented data for a single table. The
 * random numbers are seeded with the table and a round number taken from the clock, so nothing is
 * stored between requests. The seats come from the current round, and the results from it and the
 * 19 before.
 */
import { GAMES } from '../../casino/games.ts';
import { seededRandom } from '../../offer/seeded-random.ts';
import { scriptReply } from '../../http/browser-script.ts';
import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { tableFeed } from './table-feed.ts';

/**
 * In milliseconds. The feed script asks every 5 seconds, so about four answers in a row belong to
 * the same round.
 */
const ROUND_DURATION = 20_000;
const RED = [1, 3, 5, 7, 9, 12, 14, 16, 18, 19, 21, 23, 25, 27, 30, 32, 34, 36];
/**
 * The first match wins, so the pattern for any name must stay last. It also ensures that a name
 * with at least one character finds a type.
 */
const TYPES = [
  [/rulet|roulette/i, 'ROULETTE'],
  [/blekdžek|blackjack/i, 'BLACKJACK'],
  [/bakarat|baccarat/i, 'BACCARAT'],
  [/./, 'MEGAWHEEL'],
] as const;

function colourOf(result: number): string {
  if (result === 0) return 'green';
  return RED.includes(result) ? 'red' : 'black';
}

/**
 * Stands in for the provider of the live tables. Its feed sends the players and the latest results of a table
 * every few seconds.
 */
export function registerLiveTables(external: Router, { edition }: Platform): void {
  const tables = GAMES.filter(({ provider, type }) => provider === 'PRAG' && type.value === 'lg');
  const feed = external.withPrefix('/live-tables');
  feed.get('/feed.js', () => scriptReply(tableFeed));
  feed.get('/tables.json', () => tables.map(({ gameId }) => gameId));
  feed.get('/:id.json', ({ params }) => {
    const game = tables.find(({ gameId }) => gameId === params['id']);
    if (!game) return reply(404, { message: 'There is no such table' });
    const round = Math.floor(Date.now() / ROUND_DURATION);
    // Newest first: in round 1000 the list covers rounds 1000 down to 981. The order of the draws
    // matters, because one generator supplies all three values of a round.
    const results = Array.from({ length: 20 }, (_, i) => {
      const dice = seededRandom('table', game.gid, round - i);
      const result = Math.floor(dice() * 37);
      return {
        result,
        color: colourOf(result),
        player: Math.floor(dice() * 10),
        banker: Math.floor(dice() * 10),
      };
    });
    // Has its own seed, so the seats don't repeat the draws of the results.
    const dice = seededRandom('seats', game.gid, round);
    return {
      tableId: game.gameId,
      tableType: TYPES.find(([words]) => words.test(game.gameName))![1],
      tableOpen: dice() > 0.1,
      totalSeatedPlayers: 10 + Math.floor(dice() * 60),
      availableSeats: Math.floor(dice() * 8),
      tableLimits: { minBet: edition.lowestStake * 2.5, maxBet: edition.lowestStake * 5000 },
      resultSeat1: String(17 + Math.floor(dice() * 5)),
      resultSeat4: String(12 + Math.floor(dice() * 10)),
      last20Results: results,
      gameResult: results.slice(0, 6),
    };
  });
}
