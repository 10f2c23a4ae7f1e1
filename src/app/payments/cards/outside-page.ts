import { firstValueFrom, fromEvent, race, timer } from 'rxjs';
import { PATIENCE } from '../../core/session/answer-of';

/**
 * Ends when the user is back from the page to which his tab is on its way, or when that does not open. Until
 * then whoever leads him there stays busy, as another tap would open another payment.
 */
export const backFromOutside = (): Promise<unknown> =>
  firstValueFrom(race(fromEvent(window, 'pageshow'), timer(PATIENCE)));
