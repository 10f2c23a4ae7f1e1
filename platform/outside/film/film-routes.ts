import { type Router, reply } from '../../http/router.ts';
import { OUTSIDE } from '../party-settings.ts';
import { filmHead, filmPiece } from './film-file.ts';
import { type Picture, drawMatch } from './picture.ts';
import { changedPicture, pictureUnit, sequenceUnit, wholePicture } from './video-code.ts';

const PICTURES_PER_SECOND = 10;
const SECONDS = 4;
const PICTURES = SECONDS * PICTURES_PER_SECOND;
/**
 * Number of segments after which the video repeats. Must be even, because successive key frames have alternating
 * ids.
 */
const PIECES = 6;
const SHOWN_PIECES = 4;

const BEGAN = Date.now();

/** Returns the URL of a match's video stream. */
export const filmOf = (match: number | string): string => `${OUTSIDE}/film/${match}/live.m3u8`;

/**
 * Stands in for the video streams of matches. The stream never ends, and its segments are drawn when they are
 * requested.
 */
export function registerFilm(outside: Router): void {
  const film = outside.below('/film');
  const drawn = new Map<number, readonly Uint8Array[]>();
  const pieceAt = (place: number) => {
    if (!drawn.has(place)) drawn.set(place, drawPiece(place));
    return drawn.get(place)!;
  };

  film.get('/:match/live.m3u8', () => {
    const newest = SHOWN_PIECES + Math.floor((Date.now() - BEGAN) / (1000 * SECONDS));
    const first = newest - SHOWN_PIECES;
    const pieces = Array.from({ length: SHOWN_PIECES }, (_, i) => `#EXTINF:${SECONDS},\n${first + i}.m4s`);
    const list = [
      '#EXTM3U',
      '#EXT-X-VERSION:7',
      `#EXT-X-TARGETDURATION:${SECONDS}`,
      `#EXT-X-MEDIA-SEQUENCE:${first}`,
      '#EXT-X-MAP:URI="head.mp4"',
      ...pieces,
    ];
    return reply(200, list.join('\n'), { 'Content-Type': 'application/vnd.apple.mpegurl' });
  });
  // One provider returns the stream's URL itself, but only to players with the operator's signature.
  film.get('/:match/stream', ({ params, query }) =>
    query.get('auth') ? { hlsUrl: filmOf(params['match']!) } : reply(403, 'The operator has not signed'),
  );
  film.get('/:match/head.mp4', () =>
    reply(200, filmHead(sequenceUnit(), pictureUnit(), PICTURES_PER_SECOND), { 'Content-Type': 'video/mp4' }),
  );
  film.get('/:match/:number.m4s', ({ params }) => {
    const number = Number(params['number']);
    if (!Number.isSafeInteger(number) || number < 0) return reply(404, 'The film has no such piece');
    return reply(200, filmPiece(number, number * PICTURES, pieceAt(number % PIECES)), {
      'Content-Type': 'video/mp4',
    });
  });
}

function drawPiece(place: number): readonly Uint8Array[] {
  let before: Picture | null = null;
  return Array.from({ length: PICTURES }, (_, i) => {
    const picture = drawMatch((place * PICTURES + i) / (PIECES * PICTURES));
    const coded = before ? changedPicture(picture, before, i) : wholePicture(picture, place);
    before = picture;
    return coded;
  });
}
