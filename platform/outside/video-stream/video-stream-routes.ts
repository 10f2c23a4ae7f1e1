import { type Router, reply } from '../../http/router.ts';
import { OUTSIDE_PATH } from '../third-party-settings.ts';
import { initSegment, mediaSegment } from './mp4-file.ts';
import { type Picture, drawMatch } from './picture.ts';
import { encodeChanges, pictureUnit, sequenceUnit, encodeKeyFrame } from './h264-encoder.ts';

const FRAMES_PER_SECOND = 10;
const SEGMENT_SECONDS = 4;
const FRAMES_PER_SEGMENT = SEGMENT_SECONDS * FRAMES_PER_SECOND;
/**
 * Number of segments after which the video repeats. Must be even, because successive key frames have alternating
 * ids.
 */
const SEGMENT_COUNT = 6;
const PLAYLIST_LENGTH = 4;

const START_TIME = Date.now();

/** Returns the URL of a match's video stream. */
export const videoStreamUrl = (match: number | string): string => `${OUTSIDE_PATH}/film/${match}/live.m3u8`;

/**
 * Stands in for the video streams of matches. The stream never ends, and its segments are drawn when they are
 * requested.
 */
export function registerVideoStreams(outside: Router): void {
  const film = outside.withPrefix('/film');
  const segments = new Map<number, readonly Uint8Array[]>();
  const segmentAt = (place: number) => {
    if (!segments.has(place)) segments.set(place, drawSegment(place));
    return segments.get(place)!;
  };

  film.get('/:match/live.m3u8', () => {
    const newest = PLAYLIST_LENGTH + Math.floor((Date.now() - START_TIME) / (1000 * SEGMENT_SECONDS));
    const first = newest - PLAYLIST_LENGTH;
    const pieces = Array.from(
      { length: PLAYLIST_LENGTH },
      (_, i) => `#EXTINF:${SEGMENT_SECONDS},\n${first + i}.m4s`,
    );
    const list = [
      '#EXTM3U',
      '#EXT-X-VERSION:7',
      `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`,
      `#EXT-X-MEDIA-SEQUENCE:${first}`,
      '#EXT-X-MAP:URI="head.mp4"',
      ...pieces,
    ];
    return reply(200, list.join('\n'), { 'Content-Type': 'application/vnd.apple.mpegurl' });
  });
  // One provider returns the stream's URL itself, but only to players with the operator's signature.
  film.get('/:match/stream', ({ params, query }) =>
    query.get('auth')
      ? { hlsUrl: videoStreamUrl(params['match']!) }
      : reply(403, 'The operator has not signed'),
  );
  film.get('/:match/head.mp4', () =>
    reply(200, initSegment(sequenceUnit(), pictureUnit(), FRAMES_PER_SECOND), {
      'Content-Type': 'video/mp4',
    }),
  );
  film.get('/:match/:number.m4s', ({ params }) => {
    const number = Number(params['number']);
    if (!Number.isSafeInteger(number) || number < 0) return reply(404, 'The film has no such piece');
    return reply(200, mediaSegment(number, number * FRAMES_PER_SEGMENT, segmentAt(number % SEGMENT_COUNT)), {
      'Content-Type': 'video/mp4',
    });
  });
}

function drawSegment(place: number): readonly Uint8Array[] {
  let before: Picture | null = null;
  return Array.from({ length: FRAMES_PER_SEGMENT }, (_, i) => {
    const picture = drawMatch((place * FRAMES_PER_SEGMENT + i) / (SEGMENT_COUNT * FRAMES_PER_SEGMENT));
    const coded = before ? encodeChanges(picture, before, i) : encodeKeyFrame(picture, place);
    before = picture;
    return coded;
  });
}
