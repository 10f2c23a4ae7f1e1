import { Component, booleanAttribute, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { ProvidersService } from '../../casino/games/providers-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { BetSlip } from '../../tickets/bet-slip/bet-slip';
import { SideBanners } from '../side-banners/side-banners';
import { CasinoWidgets } from '../widgets/casino-widgets/casino-widgets';
import { FrameSourcePipe } from '../../shared-ui/frame/frame-source-pipe';
import { WidgetsService } from '../widgets/widgets-service';

/**
 * Right column with the bet slip, which never gets higher than the column, and the operator's widgets and
 * banners below it. An empty slip may show a banner.
 */
@Component({
  selector: 'qz-slip-column',
  imports: [BetSlip, CasinoWidgets, FrameSourcePipe, SideBanners, TranslatePipe],
  templateUrl: './slip-column.html',
  styleUrl: './slip-column.css',
})
export class SlipColumn {
  /** If set, a click on the banner opens the casino. Otherwise the page in the banner's iframe gets the click. */
  readonly coversBanner = input(false, { transform: booleanAttribute });

  protected readonly banner = toSignal(inject(WidgetsService).getTicketBannerChangesAsObserable());
  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);
  private readonly settings = inject(AppSettings);
  private readonly nav = inject(NavController);

  protected goToVorivSlot(): void {
    if (!this.providers.isEnableProvider(this.parameters.getIcParameterValue('provider3'))) return;
    const hasEasit = 'EASIT_URL' in (this.settings.properties ?? {});
    const { EASIT_SLOT, VORIV_SLOT } = AppNavigationRoutes;
    void this.nav.navigateForward(`/${hasEasit ? EASIT_SLOT : VORIV_SLOT}`);
  }
}
