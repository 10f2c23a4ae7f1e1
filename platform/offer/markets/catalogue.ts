/*
 * Gives the markets of a sport their numeric ids and builds the dictionaries in which clients look
 * up names. The ids come from positions in `SPORTS` and in the sport's list of markets.
 * `catalogueIn` goes through all sports and their markets and files tips, markets and bets under
 * keys made from these ids and the tip codes. Names stay templates: placeholders such as "{total}"
 * are still in them.
 */
import { translate } from '../../texts/localized-text.ts';
import { SPORTS } from '../sports.ts';
import { BET_LINES, type Market, type Tip, captionOf, specialValueTypesOf } from './market.ts';
import { SPORT_MARKETS } from './sport-markets.ts';

interface BetPick {
  readonly caption: string;
  readonly label: string;
  readonly displaySpecifiers?: string;
  readonly betPickCode: number;
  readonly betCode: number;
  readonly tipTypeCode: number;
}

/** Id of a market within a sport. It is the group id on bet pages and the bet code on tickets. */
export function marketIdOf(sport: string, market: Market): number {
  // The first market of the first sport gets 100 * 1 + 0 + 1 = 101. Reordering `SPORTS` or a
  // sport's markets changes ids, and with them the bet codes on tickets. A sport has room for 100
  // markets: the 101st would get 201, the id of the next sport's first. `indexOf` compares by
  // identity, so `market` must be the object from the list, not a copy.
  return (
    100 * (1 + SPORTS.findIndex(({ code }) => code === sport)) + SPORT_MARKETS[sport]!.all.indexOf(market) + 1
  );
}

/** A market that is a view of another one uses the bet code of that one. */
export const betCodeOf = (sport: string, market: Market) => marketIdOf(sport, market.viewOf ?? market);

/** Names of all tips, markets and bets in a language. Clients load them before they show any odds. */
export function catalogueIn(language: string) {
  const betPickMap: Record<string, BetPick> = {};
  const betPickBPGMap: Record<string, BetPick> = {};
  const betPickGroupMap: Record<string, unknown> = {};
  const betMap: Record<string, unknown> = {};
  for (const [sport, { all }] of Object.entries(SPORT_MARKETS)) {
    for (const market of all) {
      const id = marketIdOf(sport, market);
      betPickGroupMap[id] = betPickGroupOf(sport, market, language);
      for (const tip of market.tips) {
        const pick = betPickOf(sport, market, tip, language);
        // A view repeats the tip codes of its original, so its key needs the market id too.
        // Without it, the view would overwrite the original's picks.
        if (market.viewOf) betPickBPGMap[`${tip.code}_${sport}_${id}`] = pick;
        else betPickMap[`${tip.code}_${sport}`] = pick;
      }
      if (!market.viewOf)
        betMap[id] = {
          caption: translate(market.name, language),
          displaySpecifiers: market.special?.display,
        };
    }
  }
  const duelSports = SPORTS.filter(({ code }) => code === 'PL' || code === 'ST');
  return {
    betPickMap,
    betPickBPGMap,
    betPickGroupMap,
    betMap,
    betLines: Object.values(BET_LINES).map(({ code, name }) => ({ code, name: translate(name, language) })),
    customBetLineTranslationMap: Object.fromEntries(
      duelSports.map(({ code, name }) => [code, translate(name, language)]),
    ),
  };
}

function betPickOf(sport: string, market: Market, tip: Tip, language: string): BetPick {
  const name = translate(market.name, language);
  const caption = captionOf(tip, language);
  const { code, displaySpecifiers } = tip;
  const label = `${name}: ${caption}`;
  // The value of the tip is appended, as in "Name: 1 {-hcp}", unless the market's name already
  // shows it.
  const isLineMissing = displaySpecifiers && !name.includes(displaySpecifiers);
  return {
    caption,
    label: isLineMissing ? `${label} ${displaySpecifiers}` : label,
    displaySpecifiers: displaySpecifiers ?? market.special?.display,
    betPickCode: code,
    betCode: betCodeOf(sport, market),
    tipTypeCode: code,
  };
}

function betPickGroupOf(sport: string, market: Market, language: string) {
  return {
    id: marketIdOf(sport, market),
    name: translate(market.name, language),
    sport,
    tipTypes: market.tips.map(({ code }) => code),
    specialBetValueTypes: specialValueTypesOf(market),
    displaySpecifiers: market.special?.display,
    handicapParam: market.special?.param,
    lineCode: BET_LINES[market.betLine].code,
    displayType: market.picks ? 'MM' : 'STANDARD',
    picks: market.picks?.map(({ tip, specialValue }) => ({ betPickCode: tip, specValue: specialValue })),
    hidePicksWithoutOdd: market.hidePicksWithoutOdd,
  };
}
