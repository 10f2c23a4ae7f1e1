import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';

/** Remembers the previous URL. Provide it in the page that needs it: it records from the opening of that page. */
@Injectable()
export class RouteHistoryService {
  private readonly router = inject(Router);
  private previousUrl: string | undefined;
  private currentUrl = this.router.url;

  constructor() {
    const finished = this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      takeUntilDestroyed(),
    );
    finished.subscribe(({ url }) => {
      this.previousUrl = this.currentUrl;
      this.currentUrl = url;
    });
  }

  getPreviousUrl(): string | undefined {
    return this.previousUrl;
  }

  getCurrentUrl(): string {
    return this.currentUrl;
  }
}
