import { pause } from '../core/start/pause';

/** Maximum time in milliseconds to wait for more urgent downloads. */
const MAX_DELAY = 30_000;

/**
 * Registers Angular's service worker, which caches the client for offline use. Angular's own library for this
 * would slow down every startup, and nothing here needs the events that it provides. The worker downloads the
 * whole client, so it waits for the downloads that the page needs sooner.
 */
export async function registerCachingWorker(urgentDownloads: Promise<void>): Promise<void> {
  if (!('serviceWorker' in navigator)) return;
  const { serviceWorker } = navigator;
  // The worker starts to cache the client after its first message.
  serviceWorker.addEventListener('controllerchange', () =>
    serviceWorker.controller?.postMessage({ action: 'INITIALIZE' }),
  );
  await Promise.race([urgentDownloads, pause(MAX_DELAY)]);
  await serviceWorker.register('ngsw-worker.js');
}
