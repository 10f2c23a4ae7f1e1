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
    iImage: { id: GAME_PICTURES + gid, fileType: '.svg' },
    casinoGame: { gameId, provider },
  })),
  Match: [],
};

/** Undefined for the ids of other pictures. */
export function casinoPicture(id: number): string | undefined {
  const studio = STUDIOS[id - STUDIO_PICTURES];
  if (studio) return drawStudio(studio);
  const game = gameOf(id - GAME_PICTURES);
  return game && drawGame(themeOf(game), game.gameName, hueOf(game));
}

/** How a game looks that is being played: its colours, from the middle to the edges, and its name. */
export const lookOf = (game: Game) => ({
  ground: groundOf(themeOf(game), hueOf(game)),
  name: drawName(themeOf(game), game.gameName),
});
