const OPEN = ['ion-alert', 'ion-loading', 'ion-modal'].map((tag) => `${tag}:not(.overlay-hidden)`).join();

/**
 * The toolkit holds the page back while something stands over it. When two of them close at once, each
 * leaves it to the other to free the page: it could neither be scrolled nor read out.
 */
function freePage(): void {
  // Only then the one that is closing is gone.
  queueMicrotask(() => {
    if (document.querySelector(OPEN)) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  });
}

for (const kind of ['Alert', 'Loading', 'Modal']) document.addEventListener(`ion${kind}DidDismiss`, freePage);
