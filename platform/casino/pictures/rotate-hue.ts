type Triple = readonly [number, number, number];
type Matrix = readonly [Triple, Triple, Triple];

/** Matrices for converting linear RGB to the Oklab colour space, by way of the cone response (LMS), and back. */
const TO_CONES: Matrix = [
  [0.4122214708, 0.5363325363, 0.0514459929],
  [0.2119034982, 0.6806995451, 0.1073969566],
  [0.0883024619, 0.2817188376, 0.6299787005],
];
const TO_LAB: Matrix = [
  [0.2104542553, 0.793617785, -0.0040720468],
  [1.9779984951, -2.428592205, 0.4505937099],
  [0.0259040371, 0.7827717662, -0.808675766],
];
const FROM_LAB: Matrix = [
  [1, 0.3963377774, 0.2158037573],
  [1, -0.1055613458, -0.0638541728],
  [1, -0.0894841775, -1.291485548],
];
const FROM_CONES: Matrix = [
  [4.0767416621, -3.3077115913, 0.2309699292],
  [-1.2684380046, 2.6097574011, -0.3413193965],
  [-0.0041960863, -0.7034186147, 1.707614701],
];

/** Turns the hue of a colour like "#b80d1e" by some degrees. Lightness and saturation stay the same. */
export function rotateHue(colour: string, degrees: number): string {
  const part = (start: number) => toLight(parseInt(colour.slice(start, start + 2), 16) / 255);
  const [l, a, b] = times(TO_LAB, each(times(TO_CONES, [part(1), part(3), part(5)]), Math.cbrt));
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const turned = times(FROM_LAB, [l, a * cos - b * sin, a * sin + b * cos]);
  const cones = each(turned, (root) => root ** 3);
  return `#${times(FROM_CONES, cones).map(toHex).join('')}`;
}

const dot = ([a, b, c]: Triple, [x, y, z]: Triple) => a * x + b * y + c * z;
const times = ([first, second, third]: Matrix, colour: Triple): Triple => [
  dot(first, colour),
  dot(second, colour),
  dot(third, colour),
];
const each = ([x, y, z]: Triple, change: (part: number) => number): Triple => [
  change(x),
  change(y),
  change(z),
];

function toHex(part: number): string {
  const value = Math.round(255 * fromLight(Math.min(1, Math.max(0, part))));
  return value.toString(16).padStart(2, '0');
}

const toLight = (part: number) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4);
const fromLight = (part: number) => (part <= 0.0031308 ? part * 12.92 : 1.055 * part ** (1 / 2.4) - 0.055);
