import { DOCUMENT, Service, computed, effect, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../routing/named-routes';
import { NavService } from '../routing/nav-service';

const DARK_PAGES = [
  'POKER',
  'POKER_GAME',
  'ODDIN',
  'TIKET_VELORA',
  'EASIT_SLOT',
  'EASIT_LIVE',
  'EASIT_BUY_BONUS',
] as const;

const COLOR = '#06402d';
const DARK_COLOR = '#101010';

/**
 * Switches to a dark page header on pages with a dark design. On phones, the browser gives its address bar the
 * colour of the header (`theme-color`), and shows the colour of the body when the page is pulled beyond its end.
 */
@Service()
export class DarkPages {
  private readonly document = inject(DOCUMENT);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly current = toSignal(inject(NavService).getCurrentRouteUrlAsObservable());

  readonly isDark = computed(() => {
    const address = this.current()?.currentRoute ?? '';
    return DARK_PAGES.some((page) => address.startsWith(`/${AppNavigationRoutes[page]}`));
  });

  constructor() {
    effect(() => {
      const { style } = this.document.body;
      if (this.viewType() === 'DESKTOP') return void style.removeProperty('--page-edge');
      style.setProperty('--page-edge', COLOR);
      const head = this.document.querySelector('meta[name="theme-color"]');
      head?.setAttribute('content', this.isDark() ? DARK_COLOR : COLOR);
    });
  }
}
