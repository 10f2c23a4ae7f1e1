import type { ViewportScroller } from '@angular/common';
import { DOCUMENT, Service, inject } from '@angular/core';

/** How long a page may take to grow back to the height at which the user left it. */
const PATIENCE = 2000;

/**
 * Lets the router open a page at its top and come back to where the user left it. On the desktop the page
 * wrapper scrolls, not the window; on phones every page scrolls by itself and there is no wrapper.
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

  /** Until the page is high enough, the user scrolls, or patience ends. */
  private scrollOnceReachable(wrapper: Element, top: number): void {
    const growth = new ResizeObserver(() => {
      if (wrapper.scrollHeight - wrapper.clientHeight < Math.floor(top)) return;
      wrapper.scrollTo({ top, behavior: 'instant' });
      this.stopWaiting();
    });
    const timer = setTimeout(() => this.stopWaiting(), PATIENCE);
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
