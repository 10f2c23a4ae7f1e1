import { GAMES, type Game, gameOf, themeOf } from '../games.ts';
import { STUDIOS } from '../studios.ts';
import { drawGame, drawName, groundOf } from './draw-game.ts';
import { drawStudio } from './draw-studio.ts';

/** The pictures of games and of studios have ids of their own, each from a number on. */
export const GAME_PICTURES = 1_000_000;
export const STUDIO_PICTURES = 2_000_000;

/** Two games about the same thing differ by the colour behind it. */
const HUE_STEP = 67;
const hueOf = ({ gid }: Game) => (gid * HUE_STEP) % 360;

/** Which picture belongs to which game. */
export const gameImages = {
  ImageWithTranslations: GAMES.map(({ gid, gameId, provider }) => ({
    iImage: { id: GAME_PICTURES + gid, fileType: '.webp' },
    casinoGame: { gameId, provider },
  })),
  Match: [],
};

/** Undefined for the ids of other pictures. */
export function studioPicture(id: number): string | undefined {
  const studio = STUDIOS[id - STUDIO_PICTURES];
  return studio && drawStudio(studio);
}

const drawn = new Map<number, Promise<Uint8Array>>();

/**
 * As a photograph, like those that studios send: hundreds of drawings in one page are more than a phone can
 * paint while it scrolls. Drawing one is much work, so it is kept.
 */
export function gamePicture(id: number): Promise<Uint8Array> | undefined {
  const game = gameOf(id - GAME_PICTURES);
  if (game && !drawn.has(id)) drawn.set(id, photograph(game));
  return drawn.get(id);
}

async function photograph(game: Game): Promise<Uint8Array> {
  // Not every start of the platform shows a game.
  const { default: sharp } = await import('sharp');
  const drawing = drawGame(themeOf(game), game.gameName, hueOf(game));
  return sharp(Buffer.from(drawing)).webp().toBuffer();
}

/** How a game looks that is being played: its colours, from the middle to the edges, and its name. */
export const lookOf = (game: Game) => ({
  ground: groundOf(themeOf(game), hueOf(game)),
  name: drawName(themeOf(game), game.gameName),
});
