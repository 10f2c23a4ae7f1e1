import type { Router } from '@angular/router';
import { AppNavigationRoutes } from '../routing/named-routes';

/** Tells whether the user is on, or on the way to, a page outside of the live offer. */
export function isLeavingLiveOffer(router: Router): boolean {
  const next = router.currentNavigation()?.finalUrl?.toString() ?? router.url;
  return !next.includes(AppNavigationRoutes.LIVE_OFFER);
}
