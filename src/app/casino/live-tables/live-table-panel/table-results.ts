import type { DgaTableDescription, TableResult } from '../dga-service';

/** One of the last results: a plain text or a text key, and the class that sets its color. */
export interface ResultLabel {
  readonly text?: string | number;
  readonly key?: 'baccarat.result_BANKER_WIN' | 'baccarat.result_PLAYER_WIN' | 'baccarat.result_TIE';
  readonly mark?: string;
}

const SEATS = [1, 2, 3, 4, 5, 6, 7] as const;

/** Returns a class name that operators' skins use. Ignores names from the feed that can't be part of one. */
const skinClassOf = (game: string, name: string | undefined) =>
  /^\w+$/.test(name ?? '') ? `${game}-${name}` : undefined;

function baccaratKey({ player = 0, banker = 0 }: TableResult): ResultLabel['key'] {
  if (player < banker) return 'baccarat.result_BANKER_WIN';
  return player > banker ? 'baccarat.result_PLAYER_WIN' : 'baccarat.result_TIE';
}

/** Returns the last results of a table, in the form that suits its game. */
export function tableResults(table: DgaTableDescription): readonly ResultLabel[] {
  const last20Results = table.last20Results ?? [];
  const gameResult = table.gameResult ?? [];
  const plain = ({ result }: TableResult): ResultLabel => ({ text: result });
  switch (table.tableType) {
    case 'BLACKJACK':
      return SEATS.flatMap((seat) => table[`resultSeat${seat}`] ?? []).map((text) => ({ text }));
    case 'BACCARAT':
      return gameResult.map((result) => ({ key: baccaratKey(result) }));
    case 'ROULETTE':
      return last20Results
        .slice(0, 8)
        .map(({ result, color }) => ({ text: result, mark: skinClassOf('roulete-color', color) }));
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
        mark: skinClassOf('andar-bahar', winner),
      }));
    case 'SWEETBONANZA':
      return gameResult
        .slice(0, 7)
        .map(({ result, winner }) => ({ text: result, mark: skinClassOf('swb', winner) }));
    case 'BOOMORBUST':
      return gameResult.slice(0, 5).map(plain);
    default:
      return [];
  }
}
