/**
 * Registers the framework's worker, which keeps the client for visits without a network. The framework's own
 * library for it would weigh on every start, for messages that nobody here listens to.
 */
export async function registerCachingWorker(): Promise<void> {
  if (!('serviceWorker' in navigator)) return;
  const { serviceWorker } = navigator;
  // It begins to fetch the client once it is spoken to.
  serviceWorker.addEventListener('controllerchange', () =>
    serviceWorker.controller?.postMessage({ action: 'INITIALIZE' }),
  );
  await serviceWorker.register('ngsw-worker.js');
}
