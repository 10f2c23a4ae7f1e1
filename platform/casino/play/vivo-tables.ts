import type { Platform } from '../../platform.ts';
import { GAMES } from '../games.ts';
import { PLAY_SETTINGS } from './play-settings.ts';

/** Minimum and maximum stakes at a table, as multiples of the lowest stake. */
const LIMITS = [
  { limitName: 'Standard', least: 1, most: 500 },
  { limitName: 'Silver', least: 10, most: 2500 },
  { limitName: 'Gold', least: 50, most: 25_000 },
];

/** Live tables of one provider. Users choose between several limits for each table. */
export function registerVivoTables({ edition, vudo }: Platform): void {
  const { lowestStake } = edition;
  const tables = GAMES.filter(({ provider, type }) => provider === 'VIVO_GAMES' && type.value === 'lg');
  vudo.get('/vivo/tables.json', ({ query }) => {
    const asked = (query.get('gameName') ?? '').toLowerCase().split(';');
    const isKnown = query.get('operatorId') === PLAY_SETTINGS['vivoGamesOperatorId'];
    const open = isKnown ? tables.filter(({ externalGameID }) => asked.includes(externalGameID)) : [];
    const records = open.flatMap(({ gid, externalGameID: gameName }) =>
      LIMITS.map(({ limitName, least, most }, i) => ({
        gameName,
        tableId: String(gid),
        limitID: String(i + 1),
        limitName,
        limitMin: least * lowestStake,
        limitMax: most * lowestStake,
        dealerName: '',
      })),
    );
    return { activeTables: Object.fromEntries(records.map((record, i) => [i, record])) };
  });
}
