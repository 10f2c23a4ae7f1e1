import type { ViewportScroller } from '@angular/common';
import { DOCUMENT, Service, inject } from '@angular/core';

/** Time in ms that a page has to grow back to the height that it had when the user left it. */
const RESTORE_TIMEOUT = 2000;

/**
 * Lets the router scroll a new page to its top, and restore the position when the user goes back. On the
 * desktop, the page wrapper scrolls and not the window. On phones there is no wrapper, because every page
 * scrolls by itself.
 */
@Service()
export class PageWrapperScroller implements ViewportScroller {
  private readonly document = inject(DOCUMENT);
  private stopWaiting = () => {};

  getScrollPosition(): [number, number] {
    const wrapper = this.wrapper();
    return wrapper ? [wrapper.scrollLeft, wrapper.scrollTop] : [0, 0];
  }

  scrollToPosition([left, top]: [number, number]): void {
    this.stopWaiting();
    const wrapper = this.wrapper();
    if (!wrapper) return;
    wrapper.scrollTo({ left, top, behavior: 'instant' });
    if (wrapper.scrollTop < Math.floor(top)) this.scrollOnceReachable(wrapper, top);
  }

  scrollToAnchor(anchor: string): void {
    this.document.getElementById(anchor)?.scrollIntoView();
  }

  setOffset(): void {}

  setHistoryScrollRestoration(): void {}

  /** Waits until the page is high enough. Stops when the user scrolls or the time is up. */
  private scrollOnceReachable(wrapper: Element, top: number): void {
    const growth = new ResizeObserver(() => {
      if (wrapper.scrollHeight - wrapper.clientHeight < Math.floor(top)) return;
      wrapper.scrollTo({ top, behavior: 'instant' });
      this.stopWaiting();
    });
    const timer = setTimeout(() => this.stopWaiting(), RESTORE_TIMEOUT);
    this.stopWaiting = () => {
      growth.disconnect();
      clearTimeout(timer);
      wrapper.removeEventListener('wheel', this.stopWaiting);
    };
    wrapper.addEventListener('wheel', this.stopWaiting, { passive: true });
    for (const part of wrapper.children) growth.observe(part);
  }

  private wrapper(): Element | null {
    return this.document.querySelector('.DESK-main-page-wrapper');
  }
}
