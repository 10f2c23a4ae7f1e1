/*
 * Checks the money shown on a slip: pay-in and win taxes, bonus, happy hour and payout limit, and
 * the withholding tax function by itself. A case gives settings and a sketch of a slip;
 * `calculated` builds both with the fixture, runs `recalculate` with a real
 * `CombinationCalculator` and returns the ticket that was changed in place.
 */
import { describe, expect, it, vi } from 'vitest';
import { type Settings, type SystemSketch, slipOf, slipParameters } from '../../../testing/slip-fixture';
import { CombinationCalculator } from './combination-calculator';
import type { Ticket } from './ticket';
import { TicketMoney } from './ticket-money';
import { calculateWitholdingTax } from './withholding-tax';

/**
 * The cases below expect from it a bonus of 3 % for two counting matches, 5 % for three, 7 % for
 * four and none for six.
 */
const BONUS = '5#1#0#2#3#3#5#4#7#5#10';
const LIMITS = { B_ZAOKRUZIVANJE: 100, BET_MAKSIMALNA_ISPLATA: 100_000, BET_LIVE_MAX_ISPLATA: 100_000 };
const live = (odd: number) => [{ odd, isLive: true }];

function calculated(settings: Settings, sketch: readonly SystemSketch[], stake = 100, now?: number): Ticket {
  const ticket = slipOf(stake, sketch);
  // `settings` comes last in the spread, so a case can replace a shared limit or clear it with
  // null.
  const parameters = slipParameters({ ...LIMITS, ...settings }, now ? () => now : undefined);
  new TicketMoney(parameters, new CombinationCalculator()).recalculate(ticket);
  return ticket;
}

describe('TicketMoney', () => {
  // Stake 100 at odd 10 with a 5 % bonus. SR: 1000 + 50 = 1050, and 10 % of the part above 500 is
  // 55. MK2: the net stake is 100 / 1.05 = 95.24 and wins 952.38; the bonus stays 50 because it
  // comes from the full stake; 10 % of 1002.38 - 95.24 is 90.71.
  it.each([
    ['SR', { BET_MAX_NEOPOREZIVI_DOBITAK: 500 }, [0, 55, 995]],
    ['MK2', { BET_POREZ: 5 }, [4.76, 90.71, 911.67]],
  ])('calculates taxes and the highest win to the cent for tax type %s', (type, more, expected) => {
    const settings = { BONUS_PARAMETERS: '1#1#5', BET_TAXRATE: 10, BET_TAX_TYPE: type, ...more };
    const { payinTaxValue, winTaxValue, maxWin, minWin } = calculated(settings, [{ matches: [10] }]);
    expect([payinTaxValue, winTaxValue?.max, maxWin].map((amount) => Number(amount!.toFixed(2)))).toEqual(
      expected,
    );
    // One tip gives one combination, so the lowest and the highest win are the same.
    expect(minWin).toBe(maxWin);
  });

  it.each<[string, Settings, SystemSketch, number]>([
    ['three matches', {}, { matches: [10, 1, 1] }, 5],
    ['more matches than the table has', {}, { matches: [2, 2, 2, 2, 2, 2] }, 0],
    ['a system', {}, { id: '1', matches: [2, 2, 2], hits: [2] }, 0],
    [
      'two tips on each of two matches',
      {},
      {
        matches: [
          [2, 3],
          [2, 3],
        ],
      },
      0,
    ],
    [
      'an odd at the minimum and one below it',
      { BET_MINIMALNA_KVOTA_ZA_BONUS: 1.5 },
      { matches: [1.5, 2, 1.4] },
      3,
    ],
    ['a live match if live matches do not count', {}, { matches: [2, 2, 2, live(2)] }, 5],
    ['a live match if live matches count', { BET_LIVE_HAS_BONUS: true }, { matches: [2, 2, 2, live(2)] }, 7],
    [
      'live matches only, with their own bonus table',
      { BET_LIVE_HAS_BONUS: true, BONUS_PARAMETERS_LIVE: '2#1#0#2#20', BONUS_SCHEME: 'POT' },
      { matches: [live(2), live(2)] },
      20,
    ],
    [
      'a tip type without bonus',
      { DISABLED_BONUS_FOR_PREMATCH_TIP_TYPES: '8#9' },
      { matches: [2, 2, [{ odd: 2, tipTypeCode: 9 }]] },
      3,
    ],
  ])('calculates the bonus for %s', (_, settings, system, percent) => {
    const ticket = calculated({ BONUS_PARAMETERS: BONUS, ...settings }, [system]);
    expect(ticket.bonusPercent).toBe(percent);
    expect(ticket.bonusValue).toBeCloseTo((100 * ticket.maxOdd! * percent) / 100);
  });

  it.each([
    [[1.8, 2, 3], 10],
    [[2.3, 2.4, 3], 15],
    [[1.4, 2.4, 3], 8],
    [[9.6, 9.7, 9.8], 30],
    [[10, 11, 12], 40],
  ])('gives the bonus of the highest threshold reached by all odds of %o: %d %%', (matches, percent) => {
    // The rows are out of order, so thresholds must be compared as numbers: 9.6 stays at 9.5,
    // while 10 reaches 10. With an odd of 1.4, two matches pass the lowest threshold of 1.5, and
    // their lowest odd of 2.4 picks the 2.0 row, which gives 8 for two.
    const rows = ['10;3#1#0#2#0#3#40', '1.5;3#1#0#2#5#3#10', '2.0;3#1#0#2#8#3#15', '9.5;3#1#0#2#0#3#30'];
    const thresholds = Object.fromEntries(
      rows.map((row, index) => [`ODDS_THRESHOLD_BONUS_${index + 1}`, row]),
    );
    expect(calculated({ BONUS_SCHEME: 'POT', ...thresholds }, [{ matches }]).bonusPercent).toBe(percent);
  });

  it('limits the bonus and the win to the maximum payout, the lowest one of all leagues on the slip', () => {
    // The win of 990 leaves room for 10 of the 49.50 bonus.
    const cut = calculated({ BONUS_PARAMETERS: '1#1#5', BET_MAKSIMALNA_ISPLATA: 1000 }, [{ matches: [9.9] }]);
    expect([cut.bonusValue, cut.maxWin]).toEqual([expect.closeTo(10), 1000]);

    // The win would be 40 000. One league allows 20 000, the other falls back to the general 100
    // 000, and the lower limit applies.
    const ticket = slipOf(100, [{ matches: [20, 20] }]);
    ticket.getMatchesAsArray()[1]!.leagueRiskLevel = 3;
    const parameters = slipParameters({ ...LIMITS, BET_MAX_PAYOUT_PER_RISK_LEVEL: '3;20000#4' });
    new TicketMoney(parameters, new CombinationCalculator()).recalculate(ticket);
    expect(ticket.maxWin).toBe(20_000);
  });

  it('calculates a win of 0 for an empty slip, and does not limit the win if no maximum is set', () => {
    expect(calculated({}, []).maxWin).toBe(0);
    expect(calculated({ BET_MAKSIMALNA_ISPLATA: null }, [{ matches: [2000] }]).maxWin).toBe(200_000);
  });

  it.each([
    ['1#6;20;22;10', '2027-03-06T21:30:00+01:00', 10],
    ['1#6;20;22;10', '2027-03-06T22:00:00+01:00', 0],
    ['0#0;0;24;10', '2027-03-06T21:30:00+01:00', 0],
  ])('adds the happy hour bonus: with %s at %s it is %d %%', (hours, now, percent) => {
    // Two matches earn a regular bonus of 3 %, without which there is no happy hour bonus. The win
    // is 1000, so the value is ten times the percentage. At 22:00 the hours are already over.
    const settings = {
      BONUS_PARAMETERS: BONUS,
      BONUS_HAPPY_HOUR: hours,
      BET_MIN_MATCHES_PROMO_HAPPY_BONUS: 2,
    };
    const ticket = calculated(settings, [{ matches: [2, 5] }], 100, new Date(now).getTime());
    expect([ticket.happyHourBonusPercent, ticket.happyHourBonusValue]).toEqual([percent, percent * 10]);
  });
});

describe('calculateWitholdingTax', () => {
  it.each([
    ['BA', 500, {}, 50],
    ['BA', 499.99, {}, 0],
    ['SR', 500, {}, 0],
    ['UG', 700, {}, 20],
    ['MWI', 700, {}, 10],
    ['KEN', 700, {}, 60],
    ['RO', 777, {}, 28],
    ['', 700, {}, 70],
    [null, 700, {}, 0],
    ['BA', 1000, { BET_TAXRATE_RANGES: '10;0#15;1000' }, 100],
    ['BA', 1000.01, { BET_TAXRATE_RANGES: '10;0#15;1000' }, 150],
    ['BA', 1000, { BET_TAXRATE_RANGES: '' }, 0],
  ])('with tax type %s, a win of %d and settings %o, returns %d', (type, win, more, tax) => {
    // With a stake of 100 and a limit of 500, a win of 700 is taxed on 200 for UG, on 100 for MWI
    // and on 600 for KEN. RO expects 28 where 10 % of 277 is 27.7. With ranges, 1000 still has the
    // lower rate, and 1000.01 has the higher one for the whole win.
    const settings = { BET_TAX_TYPE: type, BET_TAXRATE: 10, BET_MAX_NEOPOREZIVI_DOBITAK: 500, ...more };
    expect(calculateWitholdingTax(win, 100, slipParameters({ ...LIMITS, ...settings }))).toBe(tax);
  });

  it('uses the last rate that could be parsed if the ranges are invalid', () => {
    // Keeps the expected error out of the test output and records that it was reported.
    const report = vi.spyOn(console, 'error').mockReturnValue();
    const settings = { BET_TAX_TYPE: 'BA', BET_TAXRATE_RANGES: '10;0#x;100' };
    expect(calculateWitholdingTax(1000, 0, slipParameters(settings))).toBe(100);
    expect(report).toHaveBeenCalled();
  });
});
