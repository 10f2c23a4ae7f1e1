import type Hls from 'hls.js';
import { Observable } from 'rxjs';
import { clientPart } from '../core/start/client-parts';

/**
 * Plays the stream of a match for as long as somebody subscribes, and fails when it can't be played. Some browsers
 * read its playlists by themselves, but now and then stand still at its start: they do so only where no player runs.
 */
export function playStream(video: HTMLVideoElement, url: string): Observable<never> {
  return new Observable((stream) => {
    const fail = () => stream.error(new Error('The stream can not be played'));
    let player: Hls | undefined;
    stream.add(() => {
      player?.destroy();
      video.replaceChildren();
      video.removeAttribute('src');
      video.load();
    });

    const download = clientPart(() => import('hls.js')).subscribe(({ default: Player }) => {
      if (!Player.isSupported()) {
        stream.add(playByItself(video, url, fail));
        return;
      }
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

function playByItself(video: HTMLVideoElement, url: string, fail: () => void): () => void {
  const source = document.createElement('source');
  source.type = 'application/x-mpegURL';
  source.src = url;
  // The failure of a source is told by the source alone, which the video sees only on the way down.
  video.addEventListener('error', fail, { capture: true });
  video.append(source);
  return () => video.removeEventListener('error', fail, { capture: true });
}
