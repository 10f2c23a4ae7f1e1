/**
 * Registers Angular's service worker, which caches the client for offline use. Angular's own library for this
 * would slow down every startup, and nothing here needs the events that it provides.
 */
export async function registerCachingWorker(): Promise<void> {
  if (!('serviceWorker' in navigator)) return;
  const { serviceWorker } = navigator;
  // The worker starts to cache the client after its first message.
  serviceWorker.addEventListener('controllerchange', () =>
    serviceWorker.controller?.postMessage({ action: 'INITIALIZE' }),
  );
  await serviceWorker.register('ngsw-worker.js');
}
