import { type Router, reply } from '../../http/router.ts';
import { frameScript } from './frame-script.ts';
import { hostScript } from './host-script.ts';

/**
 * Stands in for the library that resizes iframes to their content, with one script for the page and one for the
 * iframe.
 */
export function registerFrameResizer(external: Router): void {
  for (const [name, script] of Object.entries({ host: hostScript, frame: frameScript })) {
    external.get(`/frame-resizer/${name}.js`, () =>
      reply(200, `(${script})();`, { 'Content-Type': 'text/javascript; charset=utf-8' }),
    );
  }
}
