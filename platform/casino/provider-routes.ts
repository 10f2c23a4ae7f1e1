import type { Platform } from '../platform.ts';
import { GAMES } from './games.ts';

/** Whoever has a game here, poker, esports and flash bets; a client only looks whether a code is there. */
const PROVIDERS = new Set([...GAMES.map(({ provider }) => provider), 'PINPOKER', 'ODDIN', 'KEROBET']);

export function registerProviders({ vudo }: Platform): void {
  vudo.get('/getEnabledProviders.json', () =>
    Object.fromEntries([...PROVIDERS].map((code) => [code, { code, enabled: true }])),
  );
}
