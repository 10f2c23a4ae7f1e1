/** Day or sport → ids, all as strings. */
export type IdsByKey = Map<string, Set<string>>;

/** The user's order and favourite mark of a market column in the pre-match lists. */
export interface ColumnChoice {
  readonly order: number;
  readonly favorite: boolean;
}

/** Sport → id of the market group → settings of its column. */
export type ColumnsBySport = Map<string, Map<string, ColumnChoice>>;

/** A favourite match in `TypedFavorites`. All fields are strings, as they are stored on the device. */
export interface TypedFavorite {
  readonly id: string;
  readonly kickoffTime: string;
  readonly sport: string;
  readonly leagueGroupId: string;
  readonly leagueId: string;
}

/** Day → match type ("L" is live, "PM" pre-match, else a league category) → favourites. */
export type TypedFavorites = Map<string, Map<string, TypedFavorite[]>>;

/** Format: "#2026-12-19;123;456#2026-12-20;789" */
export function writeIds(map: IdsByKey): string {
  return [...map].map(([key, ids]) => `#${[key, ...ids].join(';')}`).join('');
}

/** Skips keys without ids. */
export function readIds(token: string): IdsByKey {
  const entries = partsOf(token).map((part): [string, Set<string>] => {
    const [key, ...ids] = part.split(';');
    return [key!, new Set(ids.filter(Boolean))];
  });
  return new Map(entries.filter(([, ids]) => ids.size));
}

/** Format: "#S;12,T,1;13,F,2" */
export function writeColumns(map: ColumnsBySport): string {
  const written = [...map].map(([sport, columns]) => {
    const groups = [...columns].map(([id, { order, favorite }]) => `;${id},${favorite ? 'T' : 'F'},${order}`);
    return `#${sport}${groups.join('')}`;
  });
  return written.join('');
}

export function readColumns(token: string): ColumnsBySport {
  const sports = token.split('#').filter(Boolean);
  return new Map(
    sports.map((part) => {
      const [sport, ...groups] = part.split(';');
      const columns = groups.filter(Boolean).map((group): [string, ColumnChoice] => {
        const [id, star, order] = group.split(',');
        return [id!, { order: Number(order) || 0, favorite: star === 'T' }];
      });
      return [sport!, new Map(columns)];
    }),
  );
}

/** Format: "#2026-12-19:PM{123,1766170800000,S,45,678}:L{130,1766174400000,S,null,700}" */
export function writeTyped(map: TypedFavorites): string {
  const entry = ({ id, kickoffTime, sport, leagueGroupId, leagueId }: TypedFavorite) =>
    `{${[id, kickoffTime, sport, leagueGroupId, leagueId].join(',')}}`;
  const written = [...map].map(([day, types]) => {
    const lists = [...types].map(([type, entries]) => `:${type}${entries.map(entry).join('')}`);
    return `#${day}${lists.join('')}`;
  });
  return written.join('');
}

export function readTyped(token: string): TypedFavorites {
  return new Map(
    partsOf(token).map((part) => {
      const [day, ...types] = part.split(':');
      return [day!, new Map(types.filter(Boolean).map(readType))];
    }),
  );
}

function readType(text: string): [string, TypedFavorite[]] {
  const [type, ...entries] = text.split('{');
  return [
    type!,
    entries.filter(Boolean).map((entry) => {
      const [id = '', kickoffTime = '', sport = '', leagueGroupId = '', leagueId = ''] = entry
        .slice(0, -1)
        .split(',');
      return { id, kickoffTime, sport, leagueGroupId, leagueId };
    }),
  ];
}

/** Ignores the text before the first "#". */
function partsOf(token: string): string[] {
  return token.split('#').slice(1).filter(Boolean);
}
