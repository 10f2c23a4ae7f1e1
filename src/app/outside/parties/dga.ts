import { ReplaySubject, type Observable, filter } from 'rxjs';
import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The feed of the live casino tables. */
export function Dga<Base extends PartyClass>(base: Base) {
  return class extends base {
    private readonly dgaScriptLoaded$ = new ReplaySubject<boolean>(1);

    loadDgaScript(): void {
      const needed = this.needed('dga');
      if (!needed) return;
      const [address] = needed;
      addScript(address, { place: 'body end', onLoad: () => this.dgaScriptLoaded$.next(true) });
    }

    getDgaScriptLoadedAsObservable(): Observable<boolean> {
      return this.dgaScriptLoaded$.pipe(filter((loaded) => loaded));
    }
  };
}
