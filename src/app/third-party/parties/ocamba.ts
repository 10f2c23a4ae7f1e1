import type { ContextWith } from '../party-context';
import { addScript, defineCommandQueue, withQuery } from '../page-elements';

/** Loads the push messages of a marketing platform. */
export function loadOcambaScript({ tag, host }: ContextWith<'tag' | 'host'>): void {
  defineCommandQueue('Hood');
  addScript(withQuery(`${host}/sdk/ht.js`, { tag }), { attributes: { crossorigin: 'anonymous' } });
}
