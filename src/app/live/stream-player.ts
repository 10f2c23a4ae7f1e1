import type Hls from 'hls.js';
import { Observable } from 'rxjs';
import { clientPart } from '../core/start/client-parts';

/**
 * Plays the stream of a match for as long as somebody subscribes, and fails when it can't be played. Only
 * browsers that can't read its playlists by themselves fetch a player.
 */
export function playStream(video: HTMLVideoElement, url: string): Observable<never> {
  return new Observable((stream) => {
    const fail = () => stream.error(new Error('The stream can not be played'));
    const source = document.createElement('source');
    source.type = 'application/x-mpegURL';
    source.src = url;
    let player: Hls | undefined;
    stream.add(() => {
      player?.destroy();
      source.remove();
      video.removeAttribute('src');
      video.load();
    });

    if (video.canPlayType('application/vnd.apple.mpegurl')) {
      // The failure of a source is told by the source alone, which the video sees only on the way down.
      video.addEventListener('error', fail, { capture: true });
      stream.add(() => video.removeEventListener('error', fail, { capture: true }));
      video.append(source);
      return;
    }
    const download = clientPart(() => import('hls.js')).subscribe(({ default: Player }) => {
      if (!Player.isSupported()) return;
      player = new Player();
      player.on(Player.Events.MANIFEST_PARSED, () => {
        video.muted = true;
        // A browser that allows no playback before a touch leaves it to the controls.
        video.play().catch(() => undefined);
      });
      player.on(Player.Events.ERROR, (_, { fatal }) => fatal && fail());
      player.loadSource(url);
      player.attachMedia(video);
    });
    stream.add(download);
  });
}
