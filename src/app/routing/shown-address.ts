import { Location } from '@angular/common';
import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';

const ENDS = [NavigationEnd, NavigationCancel, NavigationError];

/**
 * Lets a page say in the address bar what it shows, without a navigation. A page is found again by the
 * address that it was opened with: it has that one back while the user is elsewhere, so that the way back
 * leads to this very page, as he left it.
 */
export function shownAddress(): (address: string) => void {
  const router = inject(Router);
  const location = inject(Location);
  const own = router.url;
  let shown = own;
  const replace = (address: string) => location.replaceState(address, '', location.getState());
  router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
    if (router.url !== own) return;
    // The browser's own way back has left this address already.
    if (event instanceof NavigationStart && event.navigationTrigger === 'imperative') replace(own);
    if (ENDS.some((End) => event instanceof End)) replace(shown);
  });
  return (address) => {
    shown = address;
    if (router.url === own) replace(shown);
  };
}
