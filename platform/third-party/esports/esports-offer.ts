/*
 * Converts the platform's own fixtures and odds into the esports provider's format. Live matches
 * take their odds from the current live bets, upcoming ones from the regular offer; both then go
 * through `matchOf`, which writes the texts in the requested language and drops tips without odds.
 * The functions hold no state, so each call reflects the offer at that moment.
 */
import type { LiveMatch } from '../../live/live-match.ts';
import type { LiveOffer } from '../../live/live-offer.ts';
import type { Fixture } from '../../offer/fixture.ts';
import { fillCaption } from '../../offer/markets/caption.ts';
import { betCodeOf } from '../../offer/markets/catalogue.ts';
import { NO_LINE } from '../../offer/markets/market.ts';
import { SPORT_MARKETS } from '../../offer/markets/sport-markets.ts';
import type { MarketOdds } from '../../offer/odds/market-odds.ts';
import type { Offer } from '../../offer/offer.ts';
import { SPORTS } from '../../offer/sports.ts';
import { translate } from '../../texts/localized-text.ts';

const ESPORTS = ['CS', 'LL', 'D2'];
const MOST_MARKETS = 8;

/** A match in the provider's format. Its iframe uses the same format for messages to the surrounding page. */
export interface EsportsMatch {
  /**
   * The fixture's code, which the iframe sends back as the match code when it places a bet.
   */
  readonly matchId: number;
  readonly matchName: string;
  readonly sportName: string;
  readonly tournamentId: string;
  readonly tournamentName: string;
  readonly datePlannedStart: number;
  readonly isLive: boolean;
  readonly state: 'STARTED' | 'NOT_STARTED';
  readonly markets: readonly EsportsMarket[];
}

interface EsportsMarket {
  /**
   * Includes the line, if the market has one, since selections of different lines are separate
   * markets here.
   */
  readonly marketGroupName: string;
  readonly selections: readonly EsportsSelection[];
}

export interface EsportsSelection {
  /**
   * Match code, tip code and line, such as `1234/1/2.5`. It leaves out the odds, so the iframe can
   * find a selection again after its odds have changed.
   */
  readonly selectionId: string;
  readonly outcomeName: string;
  readonly odds: number;
  readonly code: number;
  readonly specialValue: string;
}

/** Returns all esports matches that can be bet on, live ones first. */
export function esportsMatches(offer: Offer, live: LiveOffer, language: string): readonly EsportsMatch[] {
  const isEsport = ({ sport }: Fixture) => ESPORTS.includes(sport);
  const running = live.all().filter(({ match }) => isEsport(match));
  const upcoming = offer.open().filter(isEsport);
  // `matchOf` may return a match without markets. Dropping it here lets the iframe read
  // `markets[0]` without a check.
  return [
    ...running.map((one) => matchOf(one.match, runningOdds(one), true, language)),
    ...upcoming.map((match) => matchOf(match, offer.oddsOf(match), false, language)),
  ].filter(({ markets }) => markets.length);
}

/**
 * Returns one entry per open bet, so a market with three open lines yields three. `odds` runs
 * parallel to `market.tips`, with `null` where a tip has no odds or zero. Bets with `d` set are
 * left out.
 */
function runningOdds({ match, bets }: LiveMatch): readonly MarketOdds[] {
  const open = [...bets.values()].filter(({ d }) => !d);
  return SPORT_MARKETS[match.sport]!.all.flatMap((market) =>
    open
      .filter(({ bc }) => bc === betCodeOf(match.sport, market))
      .map(({ sv: specialValue = NO_LINE, om }) => ({
        market,
        specialValue,
        odds: market.tips.map((tip) => om[tip.code]?.ov || null),
      })),
  );
}

function matchOf(
  match: Fixture,
  odds: readonly MarketOdds[],
  isLive: boolean,
  language: string,
): EsportsMatch {
  const { code, sport, home, away, league, kickOff } = match;
  const sides = { home, away, league: translate(league.fullName, language) };
  // Filters before cutting, so that excluded markets do not use up any of the eight places.
  const markets = odds
    .filter(({ market }) => !market.viewOf && !market.picks)
    .slice(0, MOST_MARKETS)
    .map(({ market, specialValue, odds: values }) => {
      const write = (text: string) => fillCaption(text, specialValue, sides);
      // The index links a tip to its odds, so tips without odds may only be dropped here, after
      // the pairing.
      const selections = market.tips.flatMap((tip, i): EsportsSelection[] => {
        const value = values[i];
        const caption = typeof tip.caption === 'string' ? tip.caption : translate(tip.caption, language);
        const selectionId = `${code}/${tip.code}/${specialValue}`;
        return value
          ? [{ selectionId, outcomeName: write(caption), odds: value, code: tip.code, specialValue }]
          : [];
      });
      const name = translate(market.name, language);
      // Appends the line only if the name has no placeholder. A name with `{` already gets its
      // values from `write`, and the line would appear twice.
      const line = market.special && !name.includes('{') ? ` ${write(market.special.display)}` : '';
      return { marketGroupName: write(name) + line, selections };
    });
  // The iframe splits `matchName` at ` vs ` to show the two sides, so this separator must not
  // change on its own.
  return {
    matchId: code,
    matchName: `${home} vs ${away}`,
    sportName: translate(SPORTS.find((one) => one.code === sport)!.name, language),
    tournamentId: String(league.id),
    tournamentName: sides.league,
    datePlannedStart: kickOff,
    isLive,
    state: isLive ? 'STARTED' : 'NOT_STARTED',
    markets,
  };
}
