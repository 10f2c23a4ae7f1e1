import { firstValueFrom, fromEvent, race, timer } from 'rxjs';
import { REQUEST_TIMEOUT } from '../../core/session/response-of';

/**
 * Resolves when the user returns from the external page that is opening in this tab, or after a timeout if it
 * doesn't open. Until then, the form stays busy, because another tap would open another payment.
 */
export const waitForUserReturn = (): Promise<unknown> =>
  firstValueFrom(race(fromEvent(window, 'pageshow'), timer(REQUEST_TIMEOUT)));
