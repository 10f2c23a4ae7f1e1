import { Service, inject, signal } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import { LatestResponse } from '../../core/session/latest-response';

/** By provider code. Any value except `null` means enabled. */
type EnabledProviders = Readonly<Record<string, unknown>>;

/** Providers whose games the operator currently offers. */
@Service()
export class ProvidersService {
  private readonly api = inject(VudoApi);
  private readonly polled = new LatestResponse<EnabledProviders | null>('the enabled providers');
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

  /**
   * Returns whether a provider is enabled. Reads a signal, so templates and `computed` follow changes by the
   * operator.
   */
  isEnableProvider(code: string | null | undefined): boolean {
    const providers = this.enabledProviders();
    return !!code && !!providers && Object.hasOwn(providers, code) && providers[code] != null;
  }

  /** Replays the current state: `true` once the list is loaded. */
  isProvidersDataReady(): Observable<boolean> {
    return this.dataReady.asObservable();
  }
}
