import { DestroyRef, Directive, ElementRef, effect, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import type { IonContent } from '@ionic/angular';
import { DomController } from '@ionic/angular/dom-controller';
import { filter, fromEvent, merge } from 'rxjs';
import { type ScrollHideConfig, scrollHideOffset } from './scroll-hide-config';

interface ScrollingElement extends HTMLElement {
  getScrollElement?(): Promise<HTMLElement | undefined>;
}

/**
 * Hides a footer while the user scrolls down, and tells the page when to hide its header. The header itself is
 * moved by the CSS class `slideUpHeader` of the page.
 */
@Directive({ selector: '[scrollHide]' })
export class ScrollHide {
  readonly scrollHide = input.required<ScrollHideConfig>();
  readonly scrollContent = input.required<IonContent | HTMLElement | null | undefined>();
  readonly showFab = output<boolean>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dom = inject(DomController);
  private readonly destroyRef = inject(DestroyRef);
  private position = 0;
  private windowHeight = 0;
  private contentHeight = 0;
  private scroller?: HTMLElement;
  private offset?: number;
  private isFabShown?: boolean;

  constructor() {
    effect((onCleanup) => {
      const content = this.scrollContent();
      if (!content) return;
      const element = elementOf(content);
      this.scroller = undefined;
      const starts = fromEvent(element, 'ionScrollStart').subscribe(() => void this.measure(element));
      const moves = merge(
        fromEvent<CustomEvent>(element, 'ionScroll'),
        fromEvent<CustomEvent>(element, 'ionScrollEnd'),
      )
        .pipe(filter(({ detail }) => !!detail))
        .subscribe(() => void this.handleScroll(element));
      onCleanup(() => [starts, moves].forEach((subscription) => subscription.unsubscribe()));
    });
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.showBar());
  }

  private async measure(content: ScrollingElement): Promise<void> {
    const scroller = await scrollerOf(content);
    if (!scroller) return;
    this.scrollHide().maxValue ??= this.host.offsetHeight;
    this.windowHeight = scroller.clientHeight;
    this.contentHeight = scroller.scrollHeight;
  }

  /**
   * Ionic emits this event once per frame, in its phase for DOM reads, so reading the position forces no extra
   * layout.
   */
  private async handleScroll(content: ScrollingElement): Promise<void> {
    this.scroller ??= await scrollerOf(content);
    if (this.scroller) this.updatePosition(this.scroller.scrollTop);
  }

  private updatePosition(scrollTop: number): void {
    const { type, maxValue } = this.scrollHide();
    if (this.destroyRef.destroyed || maxValue === undefined) return;
    const position = Math.max(scrollTop, 0);
    const delta = position - this.position;
    this.position = position;
    if (position <= maxValue) return this.showBar();

    const { windowHeight, contentHeight } = this;
    const offset = scrollHideOffset({ position, delta, windowHeight, contentHeight, maxValue });
    if (offset === null) return;
    if (type === 'HEADER') this.emitShowFab(offset === maxValue);
    else this.moveFooter(offset);
  }

  private showBar(): void {
    if (this.scrollHide().type === 'FOOTER') this.moveFooter(0);
    this.emitShowFab(false);
  }

  /** Emits only changes, because every event triggers change detection for the whole page. */
  private emitShowFab(showFab: boolean): void {
    if (showFab === this.isFabShown) return;
    this.isFabShown = showFab;
    this.showFab.emit(showFab);
  }

  private moveFooter(offset: number): void {
    if (offset === this.offset) return;
    this.offset = offset;
    const { cssProperty } = this.scrollHide();
    this.dom.write(() => this.host.style.setProperty(cssProperty, `translateY(${offset}px)`));
  }
}

function elementOf(content: IonContent | HTMLElement): ScrollingElement {
  return content instanceof HTMLElement ? content : (content as unknown as { el: HTMLElement }).el;
}

/** Returns the element that scrolls: an inner element of Ionic's content, or a plain element itself. */
async function scrollerOf(content: ScrollingElement): Promise<HTMLElement | undefined> {
  return content.getScrollElement ? content.getScrollElement() : content;
}
