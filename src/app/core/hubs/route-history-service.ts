import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';

/** Remembers where the user came from; provided by the page that asks, from whose opening it counts. */
@Injectable()
export class RouteHistoryService {
  private readonly router = inject(Router);
  private previousUrl: string | undefined;
  private currentUrl = this.router.url;

  constructor() {
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(({ url }) => {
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
