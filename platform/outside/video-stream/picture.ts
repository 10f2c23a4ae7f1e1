/**
 * A picture in the format of video codecs: brightness for every pixel, and two colour values for every four
 * pixels.
 */
export interface Picture {
  readonly light: Uint8Array;
  readonly blue: Uint8Array;
  readonly red: Uint8Array;
}

type Colour = readonly [light: number, blue: number, red: number];

export const WIDTH = 320;
export const HEIGHT = 176;

const GRASS: readonly [Colour, Colour] = [
  [96, 106, 92],
  [106, 104, 90],
];
const WHITE: Colour = [225, 128, 128];
const SIDES: readonly Colour[] = [
  [80, 96, 208],
  [72, 190, 110],
];
const SHADOW: Colour = [62, 112, 104];

const PLAYERS = 11;
const STRIPE = 32;
const TURN = 2 * Math.PI;

const PITCH = drawPitch();

/** Draws a football match. `time` runs from 0 to 1 and then starts again. */
export function drawMatch(time: number): Picture {
  const picture = {
    light: PITCH.light.slice(),
    blue: PITCH.blue.slice(),
    red: PITCH.red.slice(),
  };
  const ball = placeOfBall(time);
  for (const [side, colour] of SIDES.entries()) {
    for (let player = 0; player < PLAYERS; player++) {
      const [x, y] = placeOfPlayer(side, player, time, ball);
      paint(picture, x - 2, y + 3, 7, 3, SHADOW);
      paint(picture, x - 2, y - 4, 5, 8, colour);
    }
  }
  paint(picture, ball[0] - 1, ball[1] - 1, 4, 4, WHITE);
  return picture;
}

function drawPitch(): Picture {
  const points = WIDTH * HEIGHT;
  const picture = {
    light: new Uint8Array(points),
    blue: new Uint8Array(points / 4),
    red: new Uint8Array(points / 4),
  };
  for (let x = 0; x < WIDTH; x += STRIPE) {
    paint(picture, x, 0, STRIPE, HEIGHT, GRASS[(x / STRIPE) % 2]!);
  }
  const frame = (x: number, y: number, width: number, height: number) => {
    paint(picture, x, y, width, 2, WHITE);
    paint(picture, x, y + height - 2, width, 2, WHITE);
    paint(picture, x, y, 2, height, WHITE);
    paint(picture, x + width - 2, y, 2, height, WHITE);
  };
  frame(12, 10, WIDTH - 24, HEIGHT - 20);
  frame(12, 48, 42, 80);
  frame(WIDTH - 54, 48, 42, 80);
  paint(picture, WIDTH / 2 - 1, 10, 2, HEIGHT - 20, WHITE);
  for (let angle = 0; angle < TURN; angle += 0.02) {
    paint(picture, WIDTH / 2 + 26 * Math.cos(angle), HEIGHT / 2 + 26 * Math.sin(angle), 2, 2, WHITE);
  }
  return picture;
}

/** All movements end where they started, so that the video repeats without a jump. */
function placeOfBall(time: number): readonly [x: number, y: number] {
  return [
    WIDTH / 2 + 120 * Math.sin(TURN * time) + 18 * Math.sin(5 * TURN * time),
    HEIGHT / 2 + 58 * Math.sin(3 * TURN * time),
  ];
}

/** All players stay near their own position, and move a little towards the ball. */
function placeOfPlayer(
  side: number,
  player: number,
  time: number,
  ball: readonly [number, number],
): readonly [x: number, y: number] {
  const line = Math.ceil(player / 4);
  const fromGoal = 26 + 66 * line;
  const home = [
    side ? WIDTH - fromGoal : fromGoal,
    player ? 28 + 34 * ((player - 1) % 4) + 16 * side : HEIGHT / 2,
  ] as const;
  const lean = player ? 0.25 : 0.04;
  const sway = 4 * Math.sin(TURN * (4 * time + player / PLAYERS));
  return [home[0] + lean * (ball[0] - home[0]) + sway, home[1] + lean * (ball[1] - home[1])];
}

function paint(picture: Picture, left: number, top: number, width: number, height: number, colour: Colour) {
  const [light, blue, red] = colour;
  for (let y = Math.round(top); y < Math.round(top) + height; y++) {
    for (let x = Math.round(left); x < Math.round(left) + width; x++) {
      if (x < 0 || y < 0 || x >= WIDTH || y >= HEIGHT) continue;
      picture.light[y * WIDTH + x] = light;
      const pair = (y >> 1) * (WIDTH / 2) + (x >> 1);
      picture.blue[pair] = blue;
      picture.red[pair] = red;
    }
  }
}
