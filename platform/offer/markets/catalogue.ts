import { translate } from '../../texts/localized-text.ts';
import { SPORTS } from '../sports.ts';
import { BET_LINES, type Market, type Tip } from './market.ts';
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
  const text = (words: Tip['caption']) => (typeof words === 'string' ? words : translate(words, language));

  for (const [sport, { all }] of Object.entries(SPORT_MARKETS)) {
    for (const market of all) {
      const id = marketIdOf(sport, market);
      const name = text(market.name);
      for (const tip of market.tips) {
        const caption = text(tip.caption);
        const hasLine = tip.displaySpecifiers && !name.includes(tip.displaySpecifiers);
        const displaySpecifiers = tip.displaySpecifiers ?? market.special?.display;
        const pick: BetPick = {
          caption,
          label: `${name}: ${caption}${hasLine ? ` ${tip.displaySpecifiers}` : ''}`,
          displaySpecifiers,
          betPickCode: tip.code,
          betCode: betCodeOf(sport, market),
          tipTypeCode: tip.code,
        };
        if (market.viewOf) betPickBPGMap[`${tip.code}_${sport}_${id}`] = pick;
        else betPickMap[`${tip.code}_${sport}`] = pick;
      }
      betPickGroupMap[id] = {
        id,
        name,
        sport,
        tipTypes: market.tips.map(({ code }) => code),
        specialBetValueTypes: market.special
          ? [market.betLine === 'handicap' ? 'HANDICAP' : 'OVER_UNDER']
          : null,
        displaySpecifiers: market.special?.display,
        handicapParam: market.special?.param,
        lineCode: BET_LINES[market.betLine].code,
        displayType: market.picks ? 'MM' : 'STANDARD',
        picks: market.picks?.map(({ tip, specialValue }) => ({ betPickCode: tip, specValue: specialValue })),
        hidePicksWithoutOdd: market.hidePicksWithoutOdd,
      };
      if (!market.viewOf) betMap[id] = { caption: name, displaySpecifiers: market.special?.display };
    }
  }
  return {
    betPickMap,
    betPickBPGMap,
    betPickGroupMap,
    betMap,
    betLines: Object.values(BET_LINES).map(({ code, name }) => ({ code, name: translate(name, language) })),
    customBetLineTranslationMap: Object.fromEntries(
      SPORTS.filter(({ code }) => code === 'PL' || code === 'ST').map(({ code, name }) => [
        code,
        translate(name, language),
      ]),
    ),
  };
}
