import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads a provider's script that shows its games as widgets. The launch of a game waits for it. */
export function loadLiwScript({ address }: ContextWith<'address'>): Promise<void> {
  return new Promise((onLoad, fail) => {
    const onError = () => fail(new Error('The widgets of games did not load'));
    addScript(address, { onLoad, onError });
  });
}
