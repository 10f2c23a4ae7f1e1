import { Component, Injector, booleanAttribute, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../core/overlays/modals';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { loadBundle } from '../../core/start/load-bundle';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { LazyComponent } from '../../shared-ui/lazy-component/lazy-component';
import { DarkPages } from '../dark-pages';
import { BackButton } from '../back-button/back-button';
import { HeaderSearch } from '../header-search/header-search';

const inbox = async () => (await import('bundles/every-visit')).CrmInbox;
const userButtons = async () => (await import('bundles/every-visit')).UserButtons;

/** Header bar of a phone's page. On the desktop, the shell projects its own header into it. */
@Component({
  selector: 'qz-nav-top',
  imports: [BackButton, HeaderSearch, LazyComponent, TranslatePipe],
  templateUrl: './nav-top.html',
  styleUrl: './nav-top.css',
  host: { '[class.hidden-buttons]': 'hideButtons()' },
})
export class NavTop {
  readonly showBack = input(false, { transform: booleanAttribute });
  /** `false` on pages that have a login button of their own. */
  readonly showLogin = input(true);
  /** If set, the search text filters the list of this page; otherwise the search button opens the search page. */
  readonly searchOnPage = input(false, { transform: booleanAttribute });
  readonly hideSearch = input(false, { transform: booleanAttribute });
  readonly hideButtons = input(false, { transform: booleanAttribute });

  private readonly injector = inject(Injector);
  private readonly nav = inject(NavController);
  private readonly modals = inject(Modals);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly darkPages = inject(DarkPages);
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly canSignIn = inject(ParameterUtils).isIcParameterOn('showLogin');
  protected readonly visibleSearch = signal(false);
  protected readonly inbox = inbox;
  protected readonly userButtons = userButtons;

  protected closeDialog(): void {
    void this.modals.dismissTop();
  }

  protected goToSearch(): void {
    this.closeDialog();
    void this.nav.navigateForward(`/${AppNavigationRoutes.SEARCH}`);
  }

  protected backToHome(event: Event): void {
    event.preventDefault();
    void this.nav.navigateBack(this.home);
  }

  protected openLogin(): void {
    loadBundle(() => import('bundles/every-visit')).subscribe((part) =>
      this.injector.get(part.LoginHandlerService).openLogin(),
    );
  }
}
