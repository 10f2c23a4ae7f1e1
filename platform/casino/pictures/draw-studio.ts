import type { Studio } from '../studios.ts';
import { stops, svg } from './art.ts';

/** White logos in a square of 36 × 36. */
const SIGNS: Record<Studio['sign'], string> = {
  cherries:
    '<circle cx="9" cy="26" r="8"/><circle cx="26" cy="23" r="8"/><path d="M9 20C10 9 18 4 27 2C27 9 28 12 27 17" fill="none" stroke="#fff" stroke-width="3"/>',
  moon: '<path d="M24 3A16 16 0 1 0 34 25A14 14 0 0 1 24 3Z"/>',
  bridge:
    '<path d="M1 24H35V29H1ZM3 24A7 7 0 0 1 17 24H14A4 4 0 0 0 6 24ZM19 24A7 7 0 0 1 33 24H30A4 4 0 0 0 22 24ZM16 6H20V24H16Z"/>',
  coin: '<path fill-rule="evenodd" d="M18 2A16 16 0 1 1 17.9 2ZM18 8L22 16H30L24 21L26 29L18 24L10 29L12 21L6 16H14Z"/>',
  waves:
    '<path d="M2 14C8 6 14 6 18 12S28 18 34 10V18C28 26 22 24 18 20S8 14 2 22ZM2 26C8 18 14 18 18 24S28 30 34 22V28C28 34 22 34 18 32S8 26 2 32Z"/>',
  bars: '<path d="M3 14H8V30H3ZM11 6H16V30H11ZM19 11H24V30H19ZM27 3H32V30H27Z"/>',
  wind: '<path d="M2 11H22A4 4 0 1 0 18 6M2 18H30A4 4 0 1 1 26 24M2 25H16A4 4 0 1 1 12 31" fill="none" stroke="#fff" stroke-width="3.6" stroke-linecap="round"/>',
  stones: '<path d="M3 5H15V14H3ZM18 5H33V14H18ZM3 17H20V26H3ZM23 17H33V26H23Z"/>',
  lamp: '<path d="M12 3H24V7H12ZM18 8C30 8 32 26 18 26S6 8 18 8ZM15 28H21V34H15Z"/>',
  bird: '<path d="M1 12C8 8 14 11 18 18C22 11 28 8 35 12C28 12 22 18 18 28C14 18 8 12 1 12Z"/>',
};

/** Draws the tile of a studio: its logo and name on its colours. */
export function drawStudio({ name, sign, colours }: Studio): string {
  return svg(
    360,
    240,
    `<defs><radialGradient id="background" gradientUnits="userSpaceOnUse" cx="295" cy="0" r="330">${stops(colours)}</radialGradient></defs>
    <rect width="360" height="240" fill="url(#background)"/>
    <g transform="translate(142 48) scale(2.1)" fill="#fff">${SIGNS[sign]}</g>
    <text x="180" y="184" font-family="system-ui,sans-serif" font-size="32" font-weight="700" fill="#fff" text-anchor="middle">${name}</text>`,
  );
}
