import type { Launch } from './launch';

const platform = () => import('./platform-launches');

/** How the games of each provider start, by its code; a download of its own for each kind. */
export const LAUNCHES = {
  TANGENTE: async () => (await platform()).tangenteGame,
  BEEFEE: async () => (await platform()).beefeeGame,
  EVOPLAY: async () => (await platform()).evoplayGame,
  SYNOT_INTR: async () => (await platform()).synotIntGame,
  '7MOJOS': async () => (await platform())._7mojosGame,
  GRN_TB: async () => (await platform()).greentubeGame,
} satisfies Record<string, () => Promise<Launch>>;
