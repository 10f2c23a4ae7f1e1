import { scriptReply } from '../../http/browser-script.ts';
import type { Router } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../third-party-settings.ts';
import { mapsScript } from './maps-script.ts';

interface Point {
  readonly lat: number;
  readonly lng: number;
}

/**
 * In degrees. The map is divided into squares of this size, which all contain the same places. So every location
 * has some nearby.
 */
const SQUARE_SIZE = 0.04;
const METRES_A_DEGREE = 111_320;

/** Places with their position in the square. Some only have a similar name, and don't belong to the operator. */
const PLACES = [
  { name: 'Korvan Zeleni venac', vicinity: 'Zeleni venac 8', at: [0.47, 0.52] },
  { name: 'Korvan Cvetni trg', vicinity: 'Njegoševa 2', at: [0.61, 0.38] },
  { name: 'KORVAN Bet', vicinity: 'Dunavska 14', at: [0.2, 0.71] },
  { name: 'Kor Van klub', vicinity: 'Glavna 31', at: [0.83, 0.9] },
  { name: 'Picerija Kor', vicinity: 'Njegoševa 9', at: [0.55, 0.45] },
] as const;

/** Stands in for the external maps and their search for places. */
export function registerMaps(external: Router): void {
  external.get('/maps/maps/api/js', () => scriptReply(mapsScript, `${EXTERNAL_PATH}/maps/places`));
  external.get('/maps/places', ({ query }) => {
    const here = { lat: Number(query.get('lat')), lng: Number(query.get('lng')) };
    const radius = Number(query.get('radius'));
    return PLACES.map(({ at, ...place }) => ({ ...place, geometry: { location: pointIn(here, at) } }))
      .map((place) => ({ place, distance: distance(here, place.geometry.location) }))
      .filter((found) => found.distance <= radius)
      .sort((one, other) => one.distance - other.distance)
      .map(({ place }) => place);
  });
}

function pointIn({ lat, lng }: Point, [north, east]: readonly [number, number]): Point {
  const corner = (degrees: number) => Math.floor(degrees / SQUARE_SIZE) * SQUARE_SIZE;
  return { lat: corner(lat) + north * SQUARE_SIZE, lng: corner(lng) + east * SQUARE_SIZE };
}

function distance(one: Point, other: Point): number {
  const width = (other.lng - one.lng) * Math.cos((one.lat * Math.PI) / 180);
  return Math.hypot(other.lat - one.lat, width) * METRES_A_DEGREE;
}
