import type { Router } from '@angular/router';
import { AppNavigationRoutes } from '../routing/named-routes';

/** Whether the user is going, or has gone, to a page that has nothing to do with the live offer. */
export function isLeavingLiveOffer(router: Router): boolean {
  const next = router.currentNavigation()?.finalUrl?.toString() ?? router.url;
  return !next.includes(AppNavigationRoutes.LIVE_OFFER);
}
