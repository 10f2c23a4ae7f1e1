import { type Router, reply } from '../../http/router.ts';
import { frameScript } from './frame-script.ts';
import { hostScript } from './host-script.ts';

/** Plays the maker of the script that fits frames to what they show: a part for either side of the frame. */
export function registerFrameResizer(outside: Router): void {
  for (const [name, script] of Object.entries({ host: hostScript, frame: frameScript })) {
    outside.get(`/frame-resizer/${name}.js`, () =>
      reply(200, `(${script})();`, { 'Content-Type': 'text/javascript; charset=utf-8' }),
    );
  }
}
