import { afterEach, describe, expect, it, vi } from 'vitest';
import { convertCurrency, gamePayload, getTimeFormat, matchPayload } from './marketing-payloads';

const MATCH = {
  id: 77,
  home: 'Kula "1901"',
  away: 'Sever',
  kickOffTime: Date.UTC(2025, 2, 5, 19, 45),
  status: 0,
  leagueName: 'Liga',
  sport: 'S',
};

describe('payloads for the ad vendor', () => {
  afterEach(() => vi.unstubAllEnvs());

  it.each([
    ['Europe/Belgrade', '2025-03-05T20:45+01:00'],
    ['UTC', '2025-03-05T19:45-00:00'],
    ['America/St_Johns', '2025-03-05T16:15-03:30'],
  ])('formats the kick-off time in the time zone %s', (zone, text) => {
    vi.stubEnv('TZ', zone);
    expect(getTimeFormat(MATCH.kickOffTime)).toBe(text);
  });

  it.each([
    [
      { 1: 1.85, 2: '3.40' },
      { odds_home: '1.85', odds_draw: '3.4', odds_away: '' },
    ],
    [undefined, {}],
  ])('fills in the odds fields from %o', (odds, fields) => {
    const { sportsEvent } = matchPayload({ ...MATCH, odds }, 'soccer', 'sr');
    expect(Object.fromEntries(Object.entries(sportsEvent).filter(([key]) => key.startsWith('odds')))).toEqual(
      fields,
    );
    expect(sportsEvent).toMatchObject({
      match_id: '77',
      team_home_name: 'Kula "1901"',
      status: 'not_started',
    });
    expect(Object.keys(sportsEvent).at(-1)).toBe('language');
  });

  it.each([
    ['/vudo/img/game.png', 'https://site.example/vudo/img/game.png'],
    ['https://cdn.example/game.png', 'https://cdn.example/game.png'],
    [undefined, undefined],
  ])('converts the image address %s to %s', (image, address) => {
    const game = { externalGameID: 'g1', gameName: 'Wheel', provider: 'P', type: { desc: 'Slots' } };
    const { casinoEvent } = gamePayload(game, image, 'https://site.example');
    expect((casinoEvent.game as { image?: string }).image).toBe(address);
  });

  it.each([
    ['din', 'RSD'],
    ['km', 'BAM'],
    ['eur', 'EUR'],
    ['Usd', 'Usd'],
  ])('converts the currency %s to %s', (currency, code) => expect(convertCurrency(currency)).toBe(code));
});
