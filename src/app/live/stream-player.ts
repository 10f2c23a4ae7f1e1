import type Hls from 'hls.js';
import { Observable } from 'rxjs';
import { loadBundle } from '../core/start/load-bundle';

/**
 * Plays the stream of a match until the subscription ends, and emits an error if it can't be played. Some
 * browsers can play its playlists natively, but sometimes hang at the start, so that is used only where the
 * player isn't supported.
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

    const download = loadBundle(() => import('hls.js')).subscribe(({ default: Player }) => {
      if (!Player.isSupported()) {
        stream.add(playNatively(video, url, fail));
        return;
      }
      player = new Player();
      player.on(Player.Events.MANIFEST_PARSED, () => {
        video.muted = true;
        // If the browser blocks autoplay, the user can start the video with its controls.
        video.play().catch(() => undefined);
      });
      player.on(Player.Events.ERROR, (_, { fatal }) => fatal && fail());
      player.loadSource(url);
      player.attachMedia(video);
    });
    stream.add(download);
  });
}

function playNatively(video: HTMLVideoElement, url: string, fail: () => void): () => void {
  const source = document.createElement('source');
  source.type = 'application/x-mpegURL';
  source.src = url;
  // The error event of a `source` doesn't bubble, so the video can only receive it in the capture phase.
  video.addEventListener('error', fail, { capture: true });
  video.append(source);
  return () => video.removeEventListener('error', fail, { capture: true });
}
