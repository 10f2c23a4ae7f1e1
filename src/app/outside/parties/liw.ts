import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** The widgets of casino games; a game waits for them. */
export function loadLiwScript({ address }: With<'address'>): Promise<void> {
  return new Promise((onLoad, fail) => {
    const onError = () => fail(new Error('The widgets of games did not load'));
    addScript(address, { onLoad, onError });
  });
}
