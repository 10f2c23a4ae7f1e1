import type { Platform } from '../platform.ts';
import { GAMES } from './games.ts';

/** Whoever has a game here, poker and flash bets; a client only looks whether a code is there. */
const PROVIDERS = [...new Set(GAMES.map(({ provider }) => provider)), 'PINPOKER', 'KEROBET'];

export function registerProviders({ edition, vudo }: Platform): void {
  // Only a showcase has the partner's script: elsewhere the way to esports would lead nowhere.
  const codes = edition.isShowcase ? [...PROVIDERS, 'ODDIN'] : PROVIDERS;
  vudo.get('/getEnabledProviders.json', () =>
    Object.fromEntries(codes.map((code) => [code, { code, enabled: true }])),
  );
}
