import { ApplicationRef, inject } from '@angular/core';
import { FirstScreen } from '../core/start/first-screen';

/** A page that never comes to rest gets its worker all the same. */
const LONGEST_WAIT = 30_000;

/**
 * Registers the framework's worker, which keeps the client for visits without a network. The framework's own
 * library for it would weigh on every start, for messages that nobody here listens to.
 */
export function registerCachingWorker(): void {
  if (!('serviceWorker' in navigator)) return;
  const { serviceWorker } = navigator;
  // It begins to fetch the client once it is spoken to.
  serviceWorker.addEventListener('controllerchange', () =>
    serviceWorker.controller?.postMessage({ action: 'INITIALIZE' }),
  );
  const longestWait = new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT));
  const firstScreen = inject(FirstScreen);
  const rest = inject(ApplicationRef)
    .whenStable()
    .then(() => firstScreen.stands());
  void Promise.race([rest, longestWait])
    .then(() => serviceWorker.register('ngsw-worker.js'))
    .catch((error) => console.error('The caching worker is not registered:', error));
}
