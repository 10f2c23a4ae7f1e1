import { scriptReply } from '../../http/browser-script.ts';
import type { Router } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { flashBanner } from './flash-banner.ts';
import { flashEvents } from './flash-events.ts';
import { flashWidget } from './flash-widget.ts';

/**
 * Stands in for the partner for flash bets. Its components pass on the response of `events.json` unchanged, so a
 * fault for that path simulates late, missing or invalid data. With a fault for a script, the component itself
 * is missing.
 */
export function registerFlashBets(external: Router, { offer, live, liveEvents }: Platform): void {
  const partner = external.withPrefix('/flash-bets');
  partner.get('/banner.js', () => scriptReply(flashBanner));
  partner.get('/widget.js', () => scriptReply(flashWidget));
  partner.get('/events.json', () => {
    liveEvents.step();
    return flashEvents(offer, live);
  });
}
