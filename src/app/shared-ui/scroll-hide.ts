import { DestroyRef, Directive, ElementRef, effect, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import type { IonContent } from '@ionic/angular';
import { DomController } from '@ionic/angular/dom-controller';
import { type Observable, filter, fromEvent, merge } from 'rxjs';
import { type ScrollHideConfig, scrollHideOffset } from './scroll-hide-config';

interface ScrollingElement extends HTMLElement {
  getScrollElement?(): Promise<HTMLElement>;
}

/**
 * Lets a footer slide out of view while the user scrolls down, and tells the page when its header may go:
 * the header itself is moved by the page's own style class.
 */
@Directive({ selector: '[scrollHide]' })
export class ScrollHide {
  readonly scrollHide = input.required<ScrollHideConfig>();
  readonly scrollContent = input.required<IonContent | HTMLElement>();
  readonly showFab = output<boolean>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dom = inject(DomController);
  private position = 0;
  private contentHeight = 0;

  constructor() {
    effect((onCleanup) => {
      const content = elementOf(this.scrollContent());
      const start = fromEvent(content, 'ionScrollStart').subscribe(() => void this.measure(content));
      const moves = merge(
        fromEvent(content, 'ionScroll'),
        fromEvent(content, 'ionScrollEnd'),
      ) as Observable<CustomEvent>;
      const move = moves.pipe(filter(({ detail }) => !!detail || detail === undefined)).subscribe(() => {
        this.dom.write(() => void this.follow(content));
      });
      onCleanup(() => [start, move].forEach((subscription) => subscription.unsubscribe()));
    });
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(inject(DestroyRef)),
      )
      .subscribe(() => this.apply(0));
  }

  private async measure(content: ScrollingElement): Promise<void> {
    const scroller = await scrollerOf(content);
    if (!scroller) return;
    this.scrollHide().maxValue ??= this.host.clientHeight;
    this.position = scroller.scrollTop;
    this.contentHeight = scroller.scrollHeight;
  }

  private async follow(content: ScrollingElement): Promise<void> {
    const scroller = await scrollerOf(content);
    const { maxValue } = this.scrollHide();
    if (!scroller || maxValue === undefined) return;
    const position = Math.max(scroller.scrollTop, 0);
    const delta = position - this.position;
    this.position = position;
    const windowHeight = window.innerHeight;
    const offset = scrollHideOffset({
      position,
      delta,
      windowHeight,
      contentHeight: this.contentHeight,
      maxValue,
    });
    if (offset !== null) this.apply(offset);
  }

  private apply(offset: number): void {
    const { type, cssProperty, maxValue } = this.scrollHide();
    if (type === 'FOOTER') this.host.style.setProperty(cssProperty, `translateY(${offset}px)`);
    if (type === 'HEADER' || offset === 0) this.showFab.emit(offset > 0 && offset === maxValue);
  }
}

function elementOf(content: IonContent | HTMLElement): ScrollingElement {
  return content instanceof HTMLElement ? content : (content as unknown as { el: HTMLElement }).el;
}

/** A plain element scrolls itself; the toolkit's content scrolls one inside it. */
async function scrollerOf(content: ScrollingElement): Promise<HTMLElement | null> {
  return content.getScrollElement ? content.getScrollElement() : content;
}
