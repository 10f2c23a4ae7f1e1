import { Injector, Service, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { loadBundle } from '../core/start/load-bundle';
import { FirstScreen } from '../core/start/first-screen';
import type { TicketService } from './ticket-service';

/**
 * Gives the odds of the first screen access to the bet slip without waiting for its code, which is loaded after
 * the first screen is shown or at the first tap.
 */
@Service()
export class TicketServiceLoader {
  private readonly injector = inject(Injector);
  private readonly service = signal<TicketService | null>(null);
  private loadPromise: Promise<TicketService> | null = null;

  /** The service, or `null` until it is loaded. */
  readonly loaded = this.service.asReadonly();

  constructor() {
    void inject(FirstScreen)
      .whenShown()
      .then(() => this.load());
  }

  load(): Promise<TicketService> {
    return (this.loadPromise ??= this.fetch());
  }

  private async fetch(): Promise<TicketService> {
    const part = await firstValueFrom(loadBundle(() => import('bundles/every-visit')));
    const service = this.injector.get(part.TicketService);
    this.service.set(service);
    return service;
  }
}
