import { Injector, Service, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { clientPart } from '../core/start/client-parts';
import { FirstScreen } from '../core/start/first-screen';
import type { TicketService } from './ticket-service';

/**
 * The way to the bet slip for odds of the first screen, which do not wait for its code: it comes once they
 * stand, or with the first tap.
 */
@Service()
export class TicketServiceLoader {
  private readonly injector = inject(Injector);
  private readonly service = signal<TicketService | null>(null);
  private arrival: Promise<TicketService> | null = null;

  /** Whatever asks here is asked again when the service has come. */
  readonly loaded = this.service.asReadonly();

  constructor() {
    void inject(FirstScreen)
      .stands()
      .then(() => this.load());
  }

  load(): Promise<TicketService> {
    return (this.arrival ??= this.fetch());
  }

  private async fetch(): Promise<TicketService> {
    const part = await firstValueFrom(clientPart(() => import('downloads/every-visit')));
    const service = this.injector.get(part.TicketService);
    this.service.set(service);
    return service;
  }
}
