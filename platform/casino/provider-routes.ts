import type { Platform } from '../platform.ts';

/** The providers whose games this operator offers; a client only looks whether a code is there. */
const PROVIDERS = ['PINPOKER'] as const;

export function registerProviders({ vudo }: Platform): void {
  vudo.get('/getEnabledProviders.json', () =>
    Object.fromEntries(PROVIDERS.map((code) => [code, { code, enabled: true }])),
  );
}
