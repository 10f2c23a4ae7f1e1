import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable, type Subscription } from 'rxjs';
import { VudoApi } from '../core/requests/vudo-api';

/** By provider code; what an entry holds does not matter. */
type EnabledProviders = Readonly<Record<string, unknown>>;

/** Knows whose games the operator offers today. */
@Service()
export class ProvidersService {
  private readonly api = inject(VudoApi);
  private readonly dataReady = new BehaviorSubject(false);
  private readonly enabledProviders = signal<EnabledProviders | null>(null);
  private request?: Subscription;

  /** A failure leaves the earlier list. */
  pollEnabledProviders(): void {
    this.request?.unsubscribe();
    this.request = this.api.get<EnabledProviders | null>('/getEnabledProviders.json').subscribe({
      next: (providers) => {
        this.enabledProviders.set(providers);
        this.dataReady.next(true);
      },
      error: (error) => console.warn('The enabled providers could not be read', error),
    });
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
