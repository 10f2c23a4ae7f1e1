import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Recognises a user by his face. */
export function loadIncodeLoginScript({ address }: With<'address'>): Promise<void> {
  return new Promise((onLoad, fail) => {
    const onError = () => fail(new Error('The face login did not load'));
    addScript(address, { place: 'body end', onLoad, onError });
  });
}
