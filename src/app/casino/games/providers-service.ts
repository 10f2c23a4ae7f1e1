import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import { PolledAnswer } from '../../core/session/polled-answer';

/** By provider code; what an entry holds does not matter. */
type EnabledProviders = Readonly<Record<string, unknown>>;

/** Knows whose games the operator offers today. */
@Service()
export class ProvidersService {
  private readonly api = inject(VudoApi);
  private readonly polled = new PolledAnswer<EnabledProviders | null>('the enabled providers');
  private readonly dataReady = new BehaviorSubject(false);
  private readonly enabledProviders = signal<EnabledProviders | null>(null);

  constructor() {
    this.polled.asObservable().subscribe((providers) => {
      this.enabledProviders.set(providers);
      this.dataReady.next(true);
    });
  }

  pollEnabledProviders(): void {
    this.polled.poll(this.api.get('/getEnabledProviders.json'));
  }

  /** Followed where it is asked in a template or a `computed`: the operator switches providers at any time. */
  isEnableProvider(code: string | null | undefined): boolean {
    const providers = this.enabledProviders();
    return !!code && !!providers && Object.hasOwn(providers, code) && providers[code] != null;
  }

  /** Replays; true once the list has arrived. */
  isProvidersDataReady(): Observable<boolean> {
    return this.dataReady.asObservable();
  }
}
