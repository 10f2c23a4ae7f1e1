import type { With } from '../outside-party';
import { addScript, defineCommandQueue, withQuery } from '../page-elements';

/** Loads the push messages of a marketing platform. */
export function loadOcambaScript({ tag, host }: With<'tag' | 'host'>): void {
  defineCommandQueue('Hood');
  addScript(withQuery(`${host}/sdk/ht.js`, { tag }), { attributes: { crossorigin: 'anonymous' } });
}
