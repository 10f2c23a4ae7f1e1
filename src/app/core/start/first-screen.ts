import { Injector, Service, afterNextRender, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';

/** Whatever the visitor did not come for, outside scripts above all, waits until the first page stands. */
@Service()
export class FirstScreen {
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);

  async stands(): Promise<void> {
    const { navigated, events } = this.router;
    if (!navigated) await firstValueFrom(events.pipe(filter((event) => event instanceof NavigationEnd)));
    await new Promise<void>((resolve) => afterNextRender(() => resolve(), { injector: this.injector }));
  }
}
