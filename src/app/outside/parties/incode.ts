import type { With } from '../outside-party';
import { addScript } from '../page-elements';

/** Loads the face recognition for the login. */
export function loadIncodeLoginScript({ address }: With<'address'>): Promise<void> {
  return new Promise((onLoad, fail) => {
    const onError = () => fail(new Error('The face login did not load'));
    addScript(address, { place: 'body end', onLoad, onError });
  });
}
