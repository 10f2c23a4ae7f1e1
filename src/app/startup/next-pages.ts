import { pause } from '../core/start/pause';

/** Only some browsers support this. */
interface Device {
  readonly connection?: { readonly saveData?: boolean };
}

/** Milliseconds to wait while the first page loads its images and lists. */
const PREFETCH_DELAY = 3000;

/** The pages that most users open first, the most likely one at the beginning. */
const NEXT_PAGES = [() => import('bundles/offer'), () => import('bundles/login')];

/**
 * Downloads the pages that will probably be opened next, so that a tap doesn't have to wait. They are loaded one
 * at a time while the device is idle, as the odds need the same connection.
 */
export async function prefetchNextPages(): Promise<void> {
  await pause(PREFETCH_DELAY);
  if ((navigator as Device).connection?.saveData) return;
  for (const load of NEXT_PAGES) {
    await new Promise<unknown>((resolve) => (window.requestIdleCallback ?? setTimeout)(resolve));
    // If the download fails, it is repeated when the page is opened.
    await load().catch(() => null);
  }
}
