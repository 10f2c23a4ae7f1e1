import type { Launch } from './launch';

const platform = () => import('./platform-launches');
const token = () => import('./token-launches');
const template = () => import('./template-launches');
const session = () => import('./session-launches');
const freshToken = () => import('./fresh-token-launches');

/** Launch functions by provider code. Each kind of launch is a chunk of its own. */
export const LAUNCHES = {
  NS7: async () => (await import('./ns7-launches')).ns7Game,
  VIVO_GAMES: async () => (await import('./vivo-launches')).vivoGame,
  LIW: async () => (await import('./liw-launch')).liwGame,

  TANGENTE: async () => (await platform()).tangenteGame,
  PRAG: async () => (await platform()).pragmaticGame,
  BEEFEE: async () => (await platform()).beefeeGame,
  GAMEART: async () => (await platform()).gameartGame,
  EVOPLAY: async () => (await platform()).evoplayGame,
  EVOLUTION: async () => (await platform()).evolutionGame,
  SLOTGRATOR: async () => (await platform()).slotegratorGame,
  ENDORPHINA: async () => (await platform()).endorphinaGame,
  SYNOT_INTR: async () => (await platform()).synotIntGame,
  '7MOJOS': async () => (await platform())._7mojosGame,
  GRN_TB: async () => (await platform()).greentubeGame,
  BELATRA: async () => (await platform()).belatraGame,

  EGT: async () => (await token()).egtGame,
  HACKSAW: async () => (await token()).hacksawGame,
  GLOBAL_BET: async () => (await token()).globalbetGame,
  APOLLO_GMS: async () => (await token()).apolloCasinoGames,
  PLAYNGO: async () => (await token()).playNGoGame,

  ALEA: async () => (await template()).aleaGame,
  PORTIR: async () => (await template()).portirGame,
  ELBET: async () => (await template()).elbetGame,
  EXEFEED: async () => (await template()).newExeFeedGame,
  NSCASINO: async () => (await template()).nsCasinoGame,
  GOLDENRACE: async () => (await template()).goldenraceGame,
  EXCELLENT: async () => (await template()).newExcellentGame,
  SCR_GAMING: async () => (await template()).scrGaming,
  SMARTSOFT: async () => (await template()).smartSoftGame,
  STARNET: async () => (await template()).starNetGame,

  FAZI: async () => (await session()).faziGame,
  LEAP: async () => (await session()).leapGame,
  LEAP_DIR: async () => (await session()).leapGame,
  KALAMBA: async () => (await session()).kalambaGame,
  HABANERO: async () => (await session()).habaneroGame,
  MERKUR: async () => (await session()).merkurGame,
  MACAW: async () => (await session()).macawGame,
  ISOFTBET: async () => (await session()).iSoftbetGame,
  WAZDAN: async () => (await session()).wazdanGame,
  PLAYSON: async () => (await session()).playsonGame,
  CASIMI: async () => (await session()).casimiGame,
  GALAXSYS: async () => (await session()).galaxsysGame,
  SUMMUS: async () => (await session()).summusGame,
  REDSTONE: async () => (await session()).redStoneGame,
  BET_RADAR: async () => (await session()).betRadarGame,
  MANCALA: async () => (await session()).startMancalaGame,

  SPRIBE: async () => (await freshToken()).spribeGame,
  ORYX: async () => (await freshToken()).oryxGame,
  EZUGI: async () => (await freshToken()).ezugiGame,
  SYNOT: async () => (await freshToken()).synotGame,
  EGT_DIG: async () => (await freshToken()).egtDigGame,
  PT_GAMING: async () => (await freshToken()).ptGamingCasinoGame,
  KOR_CASINO: async () => (await freshToken()).korCasinoGame,
} satisfies Record<string, () => Promise<Launch>>;
