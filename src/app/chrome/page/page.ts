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
import { LazyComponent } from '../../shared-ui/lazy-component/lazy-component';
import { ScrollHide } from '../../shared-ui/scroll-hide';
import type { ScrollHideConfig } from '../../shared-ui/scroll-hide-config';
import { BackButton } from '../back-button/back-button';
import { Drawers } from '../drawers';
import { NavBottom } from '../nav-bottom/nav-bottom';
import { NavTop } from '../nav-top/nav-top';

/**
 * Time in ms without scroll events after which scrolling counts as ended. Ionic uses the same value on phones.
 */
const SCROLL_END_DELAY = 100;
/** Same animation as in the style sheet. */
const BARS_ANIMATION = { duration: 200, easing: 'ease-out' };

/**
 * Frame of every page. On phones it adds the header and the bottom bar, which hide while the user scrolls down;
 * a button to the bet slip then takes their place. On desktops the shell has the bars and does the scrolling, so
 * only the content is rendered.
 * Don't wrap it in another element, and don't give its content a height or a scroll container of its own: the
 * frame distributes the height of the page.
 */
@Component({
  selector: 'qz-page',
  imports: [
    BackButton,
    IonContent,
    NavBottom,
    NavTop,
    NgTemplateOutlet,
    LazyComponent,
    ScrollHide,
    TranslatePipe,
  ],
  templateUrl: './page.html',
  styleUrl: './page.css',
})
export class Page {
  /** On phones it has a row of its own below the header, or is in the header if `backTo` is set. */
  readonly title = input<string>();
  /**
   * For subpages: replaces the header with a back button and the title. The button leads to this URL if there is
   * no previous page.
   */
  readonly backTo = input<string>();
  /** URL that a tap on the title in such a header opens. Default: the home page. */
  readonly titleTo = input<string>();
  /** Hides the navigation bar at the bottom, which would only lead the user away from the form. */
  readonly isForm = input(false, { transform: booleanAttribute });
  /** For pages whose content has a header of its own. */
  readonly hideBar = input(false, { transform: booleanAttribute });
  readonly showBack = input(false, { transform: booleanAttribute });
  readonly showLogin = input(true, { transform: booleanAttribute });
  readonly searchOnPage = input(false, { transform: booleanAttribute });
  readonly hideSearch = input(false, { transform: booleanAttribute });
  /** Identifies the list on the page. When it changes, the page scrolls back to the top. */
  readonly list = input<unknown>();
  /** Emits when the user has stopped scrolling, on phones and desktops alike. */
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
  /** `true` while the bars are hidden, and with them their link to the bet slip. */
  protected readonly showFab = signal(false);
  /** Loaded together with the bet slip, which is not part of the first download. */
  protected readonly ticketFab = async () => (await import('bundles/every-visit')).TicketFab;
  private readonly content = viewChild(IonContent);
  private readonly bars = viewChildren<string, ElementRef<HTMLElement>>('bar', { read: ElementRef });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly nav = inject(NavController);
  private readonly changes = inject(ChangeDetectorRef);

  constructor() {
    afterRenderEffect((onCleanup) => {
      const bars = this.bars().map(({ nativeElement }) => nativeElement);
      if (!bars.length) return;
      const updateHeights = () => {
        const boxes = bars.map((bar) => bar.getBoundingClientRect());
        boxes.forEach(({ width, height }, i) => {
          // The width is 0 while the page is hidden: keep the last height then.
          if (width) this.host.style.setProperty(`--${bars[i]!.localName}-height`, `${height}px`);
        });
      };
      // Measure before the first layout, so that the content doesn't jump, then follow later changes.
      updateHeights();
      const resizeObserver = new ResizeObserver(updateHeights);
      bars.forEach((bar) => resizeObserver.observe(bar));
      onCleanup(() => resizeObserver.disconnect());
    });
    effect((onCleanup) => {
      const wrapper = this.viewType() === 'DESKTOP' && this.wrapper();
      if (!wrapper) return;
      const subscription = fromEvent(wrapper, 'scroll')
        .pipe(debounceTime(SCROLL_END_DELAY))
        .subscribe(() => {
          if (!this.isHidden()) this.scrollEnd.emit();
        });
      onCleanup(() => subscription.unsubscribe());
    });
    let isFirst = true;
    effect(() => {
      this.list();
      if (!isFirst && !this.isHidden()) this.scrollToTop();
      isFirst = false;
    });
  }

  /** To scroll to an element within the page, call its `scrollIntoView`. */
  scrollToTop(): void {
    void this.content()?.scrollToTop();
    this.wrapper()?.scrollTo({ top: 0 });
  }

  /** Returns the element that scrolls the page. */
  async getScrollElement(): Promise<Element | null> {
    return (await this.content()?.getScrollElement()) ?? this.wrapper();
  }

  /**
   * Moves elements with the class `qz-stays` (sticky below the header) together with the bars. The animation
   * runs on the compositor, because animating the layout lags behind on slow phones.
   */
  protected moveBars(areHidden: boolean): void {
    const stickyElements = [...this.host.querySelectorAll('.qz-stays')];
    const tops = () => stickyElements.map((element) => element.getBoundingClientRect().top);
    const before = tops();
    stickyElements.forEach((element) => element.getAnimations().forEach((animation) => animation.cancel()));
    this.showFab.set(areHidden);
    this.changes.detectChanges();
    tops().forEach((top, i) => {
      const distance = before[i]! - top;
      if (distance) stickyElements[i]!.animate({ translate: [`0 ${distance}px`, '0'] }, BARS_ANIMATION);
    });
  }

  protected openTitleLink(event: Event): void {
    event.preventDefault();
    void this.nav.navigateBack(this.titleTo() ?? this.home);
  }

  /** Previous pages stay in the same wrapper, hidden. */
  private isHidden(): boolean {
    return !!this.host.closest('.ion-page-hidden');
  }

  private wrapper(): Element | null {
    return this.host.closest('.DESK-main-page-wrapper');
  }
}
