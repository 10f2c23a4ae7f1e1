import type { ContextWith } from '../party-context';
import { addScript } from '../page-elements';

/** Loads the face recognition for the login. */
export function loadIncodeLoginScript({ address }: ContextWith<'address'>): Promise<void> {
  return new Promise((onLoad, fail) => {
    const onError = () => fail(new Error('The face login did not load'));
    addScript(address, { position: 'body end', onLoad, onError });
  });
}
