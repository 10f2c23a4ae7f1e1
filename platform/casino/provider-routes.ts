import type { Platform } from '../platform.ts';
import { GAMES } from './games.ts';

/** Codes of all game providers, poker and flash bets. Clients only check whether a code is included. */
const PROVIDERS = [...new Set(GAMES.map(({ provider }) => provider)), 'PINPOKER', 'KEROBET'];

export function registerProviders({ edition, vudo }: Platform): void {
  // Only the showcase has the script of the esports partner. In other editions, a link to esports would open an
  // empty page.
  const codes = edition.isShowcase ? [...PROVIDERS, 'ODDIN'] : PROVIDERS;
  vudo.get('/getEnabledProviders.json', () =>
    Object.fromEntries(codes.map((code) => [code, { code, enabled: true }])),
  );
}
