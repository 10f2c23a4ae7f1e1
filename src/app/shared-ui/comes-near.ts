import { DestroyRef, ElementRef, type Signal, afterNextRender, inject, signal } from '@angular/core';
import { afterFrame } from './in-portions';

/** How far from the view an element is waited for. */
const NEAR = '600px';
const waiting = new Map<Element, () => void>();
let view: IntersectionObserver | undefined;

/**
 * Whether the element of this component has come near the view. Of many that come at once each has a frame of
 * its own: a slow phone that draws their pictures together stands still.
 */
export function comesNear(): Signal<boolean> {
  const element: Element = inject(ElementRef).nativeElement;
  const isNear = signal(false);
  let cancel = () => forget(element);
  afterNextRender({
    read: () => {
      waiting.set(element, () => (cancel = afterFrame(() => isNear.set(true))));
      view ??= new IntersectionObserver(tell, {
        rootMargin: NEAR,
        scrollMargin: NEAR,
      } as IntersectionObserverInit);
      view.observe(element);
    },
  });
  inject(DestroyRef).onDestroy(() => cancel());
  return isNear.asReadonly();
}

function tell(changes: readonly IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of changes) {
    const come = isIntersecting && waiting.get(target);
    if (!come) continue;
    forget(target);
    come();
  }
}

function forget(element: Element): void {
  waiting.delete(element);
  view?.unobserve(element);
}
