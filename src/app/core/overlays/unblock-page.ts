const OPEN_OVERLAY = ['ion-alert', 'ion-loading', 'ion-modal']
  .map((tag) => `${tag}:not(.overlay-hidden)`)
  .join();

/**
 * While an overlay is open, Ionic blocks scrolling and hides the page from screen readers. When two overlays
 * close at once, each leaves it to the other to undo this, and the page stays blocked. This function unblocks
 * it.
 */
function unblockPage(): void {
  // The event is sent before the closing overlay is removed, so wait until that has happened.
  queueMicrotask(() => {
    if (document.querySelector(OPEN_OVERLAY)) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  });
}

for (const kind of ['Alert', 'Loading', 'Modal'])
  document.addEventListener(`ion${kind}DidDismiss`, unblockPage);
