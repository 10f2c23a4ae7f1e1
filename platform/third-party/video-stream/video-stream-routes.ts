import { readFileSync } from 'node:fs';
import { type Router, reply } from '../../http/router.ts';
import { EXTERNAL_PATH } from '../third-party-settings.ts';

const SEGMENT_SECONDS = 4;
/** Number of segments in the folder `segments`, after which the video repeats. */
const SEGMENT_COUNT = 3;
const PLAYLIST_LENGTH = 4;

/** Returns the URL of a match's video stream. */
export const videoStreamUrl = (match: number | string): string =>
  `${EXTERNAL_PATH}/video-stream/${match}/live.m3u8`;

/** Stands in for the video streams of matches: the same short video, repeated without end. */
export function registerVideoStreams(external: Router): void {
  const streams = external.withPrefix('/video-stream');
  streams.get('/:match/live.m3u8', () =>
    reply(200, playlistAt(Date.now()), { 'Content-Type': 'application/vnd.apple.mpegurl' }),
  );
  // One provider returns the stream's URL itself, but only to players with the operator's signature.
  streams.get('/:match/stream', ({ params, query }) =>
    query.get('auth')
      ? { hlsUrl: videoStreamUrl(params['match']!) }
      : reply(403, 'The operator has not signed'),
  );
  for (const file of ['head.mp4', ...Array.from({ length: SEGMENT_COUNT }, (_, i) => `${i}.m4s`)]) {
    const content = readFileSync(new URL(`./segments/${file}`, import.meta.url));
    streams.get(`/:match/${file}`, () => reply(200, content, { 'Content-Type': 'video/mp4' }));
  }
}

/** Returns the segments of the last seconds. */
function playlistAt(time: number): string {
  const first = Math.floor(time / (1000 * SEGMENT_SECONDS)) - PLAYLIST_LENGTH;
  const segments = Array.from({ length: PLAYLIST_LENGTH }, (_, i) => [
    // The timestamps in the files start again when the video repeats.
    '#EXT-X-DISCONTINUITY',
    `#EXTINF:${SEGMENT_SECONDS},`,
    `${(first + i) % SEGMENT_COUNT}.m4s`,
  ]);
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${first}`,
    '#EXT-X-MAP:URI="head.mp4"',
    ...segments.flat(),
  ].join('\n');
}
