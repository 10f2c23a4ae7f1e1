import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectorRef,
  Component,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  effect,
  inject,
  input,
  output,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { debounceTime, fromEvent } from 'rxjs';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { Part } from '../../shared-ui/part/part';
import { ScrollHide } from '../../shared-ui/scroll-hide';
import type { ScrollHideConfig } from '../../shared-ui/scroll-hide-config';
import { BackButton } from '../back-button/back-button';
import { Drawers } from '../drawers';
import { NavBottom } from '../nav-bottom/nav-bottom';
import { NavTop } from '../nav-top/nav-top';

/** How long a desktop's page rests before its scrolling has ended; the phone's toolkit waits as long. */
const SCROLL_REST = 100;
/** As the style sheet moves the bars. */
const BARS_MOVE = { duration: 200, easing: 'ease-out' };

/**
 * The frame of every page. A phone gets the bars, which give way while the user reads on, and then the
 * button to the bet slip; on the desktop the shell has the bars and scrolls, and only the content is left.
 * Nothing stands around it, and no scroller or height of its own within: it shares out the page's own height.
 */
@Component({
  selector: 'qz-page',
  imports: [BackButton, IonContent, NavBottom, NavTop, NgTemplateOutlet, Part, ScrollHide, TranslatePipe],
  templateUrl: './page.html',
  styleUrl: './page.css',
})
export class Page {
  /** Stands in a row of its own below the phone's top bar; with `backTo` in the bar itself. */
  readonly title = input<string>();
  /** For a page below another: a bar with the way back, which leads here when there is none, and the title. */
  readonly backTo = input<string>();
  /** Where a tap on the title of such a bar leads; home when left out. */
  readonly titleTo = input<string>();
  /** A form has no bar at its foot, which would only lead away from it. */
  readonly isForm = input(false, { transform: booleanAttribute });
  /** What the page shows has a bar of its own. */
  readonly hideBar = input(false, { transform: booleanAttribute });
  readonly showBack = input(false, { transform: booleanAttribute });
  readonly showLogin = input(true, { transform: booleanAttribute });
  readonly searchOnPage = input(false, { transform: booleanAttribute });
  readonly hideSearch = input(false, { transform: booleanAttribute });
  /** Another value stands for another list, which begins at its head however far the former one was read. */
  readonly list = input<unknown>();
  /** The user has stopped scrolling, whatever it is that scrolls. */
  readonly scrollEnd = output<void>();

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly drawers = inject(Drawers);
  protected readonly headerScrollConfig: ScrollHideConfig = {
    cssProperty: 'transform',
    maxValue: 56,
    type: 'HEADER',
  };
  protected readonly footerScrollConfig: ScrollHideConfig = { cssProperty: 'transform', type: 'FOOTER' };
  /** The bars are away, and the way to the bet slip with them. */
  protected readonly showFab = signal(false);
  /** Comes with the whole bet slip, which the first page does without. */
  protected readonly ticketFab = async () => (await import('downloads/every-visit')).TicketFab;
  private readonly content = viewChild(IonContent);
  private readonly bars = viewChildren<string, ElementRef<HTMLElement>>('bar', { read: ElementRef });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly nav = inject(NavController);
  private readonly changes = inject(ChangeDetectorRef);

  constructor() {
    afterRenderEffect((onCleanup) => {
      const bars = this.bars().map(({ nativeElement }) => nativeElement);
      if (!bars.length) return;
      // Where the page is not drawn, its bars keep the height that they had.
      const keepHeight = (bar: Element, width: number, height: number) =>
        width && this.host.style.setProperty(`--${bar.localName}-height`, `${height}px`);
      // Known before the page is laid out, so that nothing on it jumps; then followed.
      const boxes = bars.map((bar) => bar.getBoundingClientRect());
      boxes.forEach(({ width, height }, i) => keepHeight(bars[i]!, width, height));
      const changes = new ResizeObserver((entries) =>
        entries.forEach(({ target, borderBoxSize: [box] }) =>
          keepHeight(target, box!.inlineSize, box!.blockSize),
        ),
      );
      bars.forEach((bar) => changes.observe(bar));
      onCleanup(() => changes.disconnect());
    });
    effect((onCleanup) => {
      const wrapper = this.viewType() === 'DESKTOP' && this.wrapper();
      if (!wrapper) return;
      const rests = fromEvent(wrapper, 'scroll')
        .pipe(debounceTime(SCROLL_REST))
        .subscribe(() => {
          if (!this.isLeft()) this.scrollEnd.emit();
        });
      onCleanup(() => rests.unsubscribe());
    });
    let isFirst = true;
    effect(() => {
      this.list();
      if (!isFirst && !this.isLeft()) this.scrollToTop();
      isFirst = false;
    });
  }

  /** An element within the page is reached by its own `scrollIntoView`. */
  scrollToTop(): void {
    void this.content()?.scrollToTop();
    this.wrapper()?.scrollTo({ top: 0 });
  }

  /** What scrolls the page, for who has to follow it. */
  async scroller(): Promise<Element | null> {
    return (await this.content()?.getScrollElement()) ?? this.wrapper();
  }

  /** What stays below the bars moves with them: left to the layout it would lag behind on a slow phone. */
  protected moveBars(areAway: boolean): void {
    const staying = [...this.host.querySelectorAll('.qz-stays')];
    const tops = () => staying.map((element) => element.getBoundingClientRect().top);
    const before = tops();
    staying.forEach((element) => element.getAnimations().forEach((animation) => animation.cancel()));
    this.showFab.set(areAway);
    this.changes.detectChanges();
    tops().forEach((top, i) => {
      const way = before[i]! - top;
      if (way) staying[i]!.animate({ translate: [`0 ${way}px`, '0'] }, BARS_MOVE);
    });
  }

  protected leaveByTitle(event: Event): void {
    event.preventDefault();
    void this.nav.navigateBack(this.titleTo() ?? this.home);
  }

  /** Pages that the user has left stay in the same wrapper. */
  private isLeft(): boolean {
    return !!this.host.closest('.ion-page-hidden');
  }

  private wrapper(): Element | null {
    return this.host.closest('.DESK-main-page-wrapper');
  }
}
