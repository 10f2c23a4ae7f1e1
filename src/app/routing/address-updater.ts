import { Location } from '@angular/common';
import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';

const ENDS = [NavigationEnd, NavigationCancel, NavigationError];

/**
 * Returns a function that changes the URL in the address bar without a navigation, so that it describes what the
 * page shows. Ionic finds an open page by the URL that it was opened with. That URL is restored before the user
 * leaves the page, so that going back returns to this page in its old state.
 */
export function createAddressUpdater(): (address: string) => void {
  const router = inject(Router);
  const location = inject(Location);
  const openedAddress = router.url;
  let displayedAddress = openedAddress;
  const replace = (address: string) => location.replaceState(address, '', location.getState());
  router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
    if (router.url !== openedAddress) return;
    // When the user goes back in the browser, the URL has already changed, so it must not be replaced.
    if (event instanceof NavigationStart && event.navigationTrigger === 'imperative') replace(openedAddress);
    if (ENDS.some((End) => event instanceof End)) replace(displayedAddress);
  });
  return (address) => {
    displayedAddress = address;
    if (router.url === openedAddress) replace(displayedAddress);
  };
}
