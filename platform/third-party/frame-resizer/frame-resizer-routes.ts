import { scriptReply } from '../../http/browser-script.ts';
import type { Router } from '../../http/router.ts';
import { frameScript } from './frame-script.ts';
import { hostScript } from './host-script.ts';

/**
 * Stands in for the library that resizes iframes to their content, with one script for the page and one for the
 * iframe.
 */
export function registerFrameResizer(external: Router): void {
  external.get('/frame-resizer/host.js', () => scriptReply(hostScript));
  external.get('/frame-resizer/frame.js', () => scriptReply(frameScript));
}
