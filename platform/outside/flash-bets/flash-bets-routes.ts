import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { flashBanner } from './flash-banner.ts';
import { flashEvents } from './flash-events.ts';
import { flashWidget } from './flash-widget.ts';

/**
 * Plays the partner for flash bets. His components tell what `events.json` answers as it comes, so a fault
 * of that address has them talk late, never or nonsense; a fault of a script keeps the component itself away.
 */
export function registerFlashBets(outside: Router, { offer, live, liveEvents }: Platform): void {
  const partner = outside.below('/flash-bets');
  const component = (path: string, define: () => void) =>
    partner.get(path, () =>
      reply(200, `(${define})();`, { 'Content-Type': 'text/javascript; charset=utf-8' }),
    );
  component('/banner.js', flashBanner);
  component('/widget.js', flashWidget);
  partner.get('/events.json', () => {
    liveEvents.step();
    return flashEvents(offer, live);
  });
}
