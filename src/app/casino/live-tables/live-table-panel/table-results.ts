import type { DgaTableDescription, TableResult } from '../dga-service';

/** One of the last results: a text of its own or one by its key, and the class that colours it. */
export interface TableMark {
  readonly text?: string | number;
  readonly key?: 'baccarat.result_BANKER_WIN' | 'baccarat.result_PLAYER_WIN' | 'baccarat.result_TIE';
  readonly mark?: string;
}

const SEATS = [1, 2, 3, 4, 5, 6, 7] as const;

/** Operators' skins know these names; what else a feed may send is none. */
const markOf = (game: string, name: string | undefined) =>
  /^\w+$/.test(name ?? '') ? `${game}-${name}` : undefined;

/** The last results of a table, as its game is read. */
export function tableResults(table: DgaTableDescription): readonly TableMark[] {
  const last20Results = table.last20Results ?? [];
  const gameResult = table.gameResult ?? [];
  const plain = ({ result }: TableResult): TableMark => ({ text: result });
  switch (table.tableType) {
    case 'BLACKJACK':
      return SEATS.flatMap((seat) => table[`resultSeat${seat}`] ?? []).map((text) => ({ text }));
    case 'BACCARAT':
      return gameResult.map(({ player = 0, banker = 0 }) => ({
        key:
          player < banker
            ? 'baccarat.result_BANKER_WIN'
            : player > banker
              ? 'baccarat.result_PLAYER_WIN'
              : 'baccarat.result_TIE',
      }));
    case 'ROULETTE':
      return last20Results
        .slice(0, 8)
        .map(({ result, color }) => ({ text: result, mark: markOf('roulete-color', color) }));
    case 'MEGAWHEEL':
      return last20Results.slice(0, 7).map(plain);
    case 'DRAGONTIGER':
      return table.last20Results
        ? gameResult.map(({ winner, gameResult: score }) => ({
            text: `${winner ?? ''} ${score ?? ''}`.trim(),
          }))
        : [];
    case 'ANDARBAHAR':
      return gameResult.slice(0, 4).map(({ jokerScore, result, winner }) => ({
        text: `${jokerScore ?? ''} ${result ?? ''}`.trim(),
        mark: markOf('andar-bahar', winner),
      }));
    case 'SWEETBONANZA':
      return gameResult
        .slice(0, 7)
        .map(({ result, winner }) => ({ text: result, mark: markOf('swb', winner) }));
    case 'BOOMORBUST':
      return gameResult.slice(0, 5).map(plain);
    default:
      return [];
  }
}
