/** What only some browsers know. */
interface Device {
  readonly connection?: { readonly saveData?: boolean };
}

/** The first page is still fetching its own pictures and lists. */
const SETTLING = 3000;

/** Where most visitors go first, the likeliest way first. */
const NEXT = [() => import('downloads/offer'), () => import('downloads/login')];

/**
 * Fetches the likeliest next pages, so that a tap need not wait for them: one at a time, whenever the device has
 * nothing else to do, as the odds share the line with them.
 */
export async function bringNextPages(): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, SETTLING));
  if ((navigator as Device).connection?.saveData) return;
  for (const bring of NEXT) {
    await new Promise<unknown>((resolve) => (window.requestIdleCallback ?? setTimeout)(resolve));
    // What does not come is fetched when it is opened.
    await bring().catch(() => null);
  }
}
