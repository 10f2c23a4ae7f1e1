import { ReplaySubject, type Observable } from 'rxjs';
import type { PartyClass } from '../outside-party';
import { addScript } from '../page-elements';

/** The esports frame. */
export function Oddin<Base extends PartyClass>(base: Base) {
  return class extends base {
    private readonly oddinScriptLoaded$ = new ReplaySubject<boolean>(1);

    loadOddinScript(): void {
      const needed = this.needed('oddin');
      if (!needed) return;
      const [address] = needed;
      addScript(address, {
        attributes: { id: 'oddin-script' },
        onLoad: () => this.oddinScriptLoaded$.next(true),
      });
    }

    getOddinScriptLoadedAsObservable(): Observable<boolean> {
      return this.oddinScriptLoaded$.asObservable();
    }
  };
}
