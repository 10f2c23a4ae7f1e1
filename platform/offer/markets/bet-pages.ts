import { marketIdOf } from './catalogue.ts';
import type { MarketLayout, Market } from './market.ts';
import { RACE_WINNER, SCORER, FIRST_SCORER, TWO_GOALS } from './player-markets.ts';
import { SPORT_MARKETS, type SportMarkets, prematchMarkets, liveMarkets } from './sport-markets.ts';

type Columns = readonly (Market | readonly Market[])[];
/**
 * Returns the columns of a page for one sport by phase of the match ("DEFAULT" for all phases), or `null` if the
 * page doesn't have that sport.
 */
type Page = (markets: SportMarkets) => Readonly<Record<string, Columns>> | null;

const PLAYERS: readonly Market[] = [SCORER, FIRST_SCORER, TWO_GOALS];

const always = (columns: Columns) => (columns.length ? { DEFAULT: columns } : null);
const onlyIf = (markets: SportMarkets, market: Market, columns: Columns) =>
  markets.all.includes(market) ? always(columns) : null;

const PAGES: Readonly<Record<string, Page>> = {
  PREMATCH_TOP: ({ top }) => always(top),
  PREMATCH_SPECIAL: (markets) => always(prematchMarkets(markets)),
  LIVE_TOP: ({ liveTop, liveTopByPhase }) => (liveTop ? { DEFAULT: liveTop, ...liveTopByPhase } : null),
  LIVE_SPECIAL: (markets) => (markets.liveTop ? always(liveMarkets(markets)) : null),
  BONUS_TIP: ({ top }) => always(top.slice(0, 3)),
  SUPER_TOP: ({ top }) => always(top.slice(0, 1)),
  PLAYERS_TOP: (markets) => onlyIf(markets, SCORER, PLAYERS.slice(0, 2)),
  PLAYERS_SPECIAL: (markets) => onlyIf(markets, SCORER, PLAYERS),
  OUTRIGHTS_TOP: (markets) => onlyIf(markets, RACE_WINNER, markets.top),
  OUTRIGHTS_SPECIAL: (markets) => onlyIf(markets, RACE_WINNER, markets.all),
};

const WIDE_PAGES = ['PREMATCH_TOP', 'PREMATCH_SPECIAL', 'LIVE_TOP', 'LIVE_SPECIAL', 'BONUS_TIP'];
const PAGES_OF = { MOBILE: Object.keys(PAGES), DESKTOP: WIDE_PAGES, KIOSK: WIDE_PAGES };

/** Layout of all bet pages, by page, sport and phase of the match: markets, their columns and how they are displayed. */
export function betPages() {
  const pages = Object.entries(PAGES_OF).flatMap(([type, names]) =>
    names.map((name) => [`${type}_${name}`, pageOf(name, type !== 'MOBILE')] as const),
  );
  return { betPages: Object.fromEntries(pages) };
}

function pageOf(name: string, isWide: boolean) {
  const sports = Object.entries(SPORT_MARKETS).flatMap(([sport, markets]) => {
    const phases = PAGES[name]!(markets);
    if (!phases) return [];
    const layouts = Object.entries(phases).map(([phase, columns]) => [
      phase,
      [{ betPickGroupPositions: positionsOf(sport, columns, name.endsWith('TOP'), isWide) }],
    ]);
    return [[sport, Object.fromEntries(layouts)]];
  });
  return Object.fromEntries(sports);
}

function positionsOf(sport: string, columns: Columns, isList: boolean, isWide: boolean) {
  return columns.flatMap((column, i) =>
    [column].flat().map((market: Market, row) => {
      const layout: MarketLayout = { ...market.layout, ...(isWide && market.wideLayout) };
      return {
        betPickGroupId: marketIdOf(sport, market),
        columnPosition: isList ? i + 1 : 1,
        rowPosition: isList ? row + 1 : i + 1,
        specialValuePosition: layout.specialValue === 'H' ? headerLine(market, isList) : layout.specialValue,
        picksPerRow: layout.picksPerRow,
        grouping: layout.grouping,
        specialBetValueAlgType: layout.line,
      };
    }),
  );
}

/**
 * List rows have no header, so the line goes to the left. On match pages it goes into the header unless the
 * market's name already contains it.
 */
function headerLine({ name, special }: Market, isList: boolean): MarketLayout['specialValue'] {
  if (isList) return 'L';
  return name.sr.includes(`{${special?.param}}`) ? undefined : 'H';
}
