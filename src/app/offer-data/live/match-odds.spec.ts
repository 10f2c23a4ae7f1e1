/*
 * Checks how `MatchOdds` merges successive bets, by putting wire bets in order and reading the
 * outcome back as flat strings. Because `listOdds` walks the map in its own order, the
 * expectations fix the order of the odds as well as their values. The last two tests keep a record
 * or map from an earlier call to see what later calls do to it.
 */
import { describe, expect, it } from 'vitest';
import type { WireBet } from './live-records';
import { MatchOdds } from './match-odds';

/**
 * Each key of `values` serves as both tip type and bet pick code: `{ 1: 2 }` becomes outcome "1"
 * with `ov` 2 and `bpc` 1.
 */
const bet = (
  id: number,
  values: Readonly<Record<string, number>>,
  fields: Partial<WireBet> = {},
): WireBet => ({
  id,
  mc: 7,
  st: 'U',
  lct: 1,
  om: Object.fromEntries(Object.entries(values).map(([tip, ov]) => [tip, { ov, bpc: Number(tip) }])),
  ...fields,
});

describe('MatchOdds', () => {
  const create = (...bets: readonly WireBet[]) => {
    const odds = new MatchOdds(false);
    bets.forEach((wire) => odds.put(wire));
    return odds;
  };
  const listOdds = (odds: MatchOdds) =>
    [...odds.read()!].flatMap(([tip, lines]) =>
      [...lines].map(([line, { value, liveBetStatus }]) => `${tip} ${line} ${value}${liveBetStatus}`),
    );

  it.each<[string, readonly WireBet[], readonly string[]]>([
    [
      'new values for all outcomes',
      [bet(1, { 1: 2, 2: 3 }), bet(1, { 1: 2.5, 2: 3.5 })],
      ['1 NULL 2.5U', '2 NULL 3.5U'],
    ],
    [
      'new values for some outcomes',
      [bet(1, { 1: 2, 2: 3 }), bet(1, { 2: 4 }, { st: 'K' })],
      ['1 NULL 2U', '2 NULL 4K'],
    ],
    ['a bet without outcomes', [bet(1, { 1: 2 }), bet(1, {}, { st: 'K' })], ['1 NULL 2U']],
    [
      'another bet takes over one of the outcomes',
      [bet(1, { 1: 2, 2: 3 }), bet(2, { 4: 9 }), bet(3, { 1: 5 }), bet(1, { 2: 4 })],
      ['2 NULL 4U', '4 NULL 9U', '1 NULL 5U'],
    ],
    [
      'the same bet at another line',
      [bet(1, { 1: 2 }), bet(1, { 1: 3 }, { sv: '2.5' })],
      ['1 NULL 2U', '1 2.5 3U'],
    ],
    [
      'a bet takes back an outcome from another bet',
      [bet(1, { 1: 2, 2: 3 }), bet(2, { 1: 5 }), bet(1, { 1: 4, 2: 6 })],
      ['1 NULL 4U', '2 NULL 6U'],
    ],
  ])('keeps an odd until a bet updates it: %s', (_, bets, expected) => {
    expect(listOdds(create(...bets))).toEqual(expected);
  });

  it('removes with a bet only the odds that no other bet has taken over', () => {
    const odds = create(bet(2, { 3: 9 }));
    const old = odds.put(bet(1, { 1: 2, 2: 3 }));
    // Bet 2 now has two records with odds: the earlier one keeps outcome 3, and the new one takes
    // outcome 1, which leaves `old` with outcome 2 alone.
    odds.put(bet(2, { 1: 5 }));
    odds.remove(old);
    expect(listOdds(odds)).toEqual(['3 NULL 9U', '1 NULL 5U']);
    expect([...odds.changeTimes().keys()]).toEqual([2]);
  });

  it('does not change a map that was returned before', () => {
    const odds = create(bet(1, { 1: 2 }));
    const returnedMap = odds.read()!;
    expect(odds.read()).toBe(returnedMap);
    // This overwrites the stored value in place, so the first map keeps 2 only because its records
    // are copies.
    odds.put(bet(1, { 1: 3 }));
    expect([returnedMap, odds.read()!].map((map) => map.get('1')!.get('NULL')!.value)).toEqual([2, 3]);
  });
});
