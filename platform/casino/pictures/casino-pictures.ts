import { GAMES, type Game, gameOf, themeOf } from '../games.ts';
import { STUDIOS } from '../studios.ts';
import { drawGame, drawName, backgroundOf } from './draw-game.ts';
import { drawStudio } from './draw-studio.ts';

/** First ids of the pictures of games and of studios. */
export const GAME_PICTURES = 1_000_000;
export const STUDIO_PICTURES = 2_000_000;

/** Games with the same theme differ in the background's hue. */
const HUE_STEP = 67;
const hueOf = ({ gid }: Game) => (gid * HUE_STEP) % 360;

/** Picture of each game. */
export const gameImages = {
  ImageWithTranslations: GAMES.map(({ gid, gameId, provider }) => ({
    iImage: { id: GAME_PICTURES + gid, fileType: '.webp' },
    casinoGame: { gameId, provider },
  })),
  Match: [],
};

/** Returns `undefined` for ids of other pictures. */
export function studioPicture(id: number): string | undefined {
  const studio = STUDIOS[id - STUDIO_PICTURES];
  return studio && drawStudio(studio);
}

const drawn = new Map<number, Promise<Uint8Array>>();

/**
 * Returns a bitmap, as real studios provide. Phones are too slow to scroll hundreds of SVG drawings on a page.
 * Cached, because rendering takes long.
 */
export function gamePicture(id: number): Promise<Uint8Array> | undefined {
  const game = gameOf(id - GAME_PICTURES);
  if (game && !drawn.has(id)) drawn.set(id, renderBitmap(game));
  return drawn.get(id);
}

async function renderBitmap(game: Game): Promise<Uint8Array> {
  // Loaded only when a game's picture is needed, which is not the case in every run.
  const { default: sharp } = await import('sharp');
  const drawing = drawGame(themeOf(game), game.gameName, hueOf(game));
  return sharp(Buffer.from(drawing)).webp().toBuffer();
}

/** Returns the background colours of a game, from the centre to the edges, and its name as SVG. */
export const appearanceOf = (game: Game) => ({
  background: backgroundOf(themeOf(game), hueOf(game)),
  name: drawName(themeOf(game), game.gameName),
});
