import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Modals } from '../core/overlays/modals';
import { NavController } from '@ionic/angular/nav-controller';
import { _ } from '@ngx-translate/core';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import type { ScanResultHandler, ScannedEvent } from '../prematch-screens/snap-odds-service';
import { OfferNavService } from '../routing/offer-nav-service';
import { scannedMatch } from './scanned-match';

/** Opens the live match that was recognized by the camera. */
@Service()
export class SnapOddsResultHandler implements ScanResultHandler {
  private readonly live = inject(LiveMessageProcessorService);
  private readonly routes = inject(OfferNavService);
  private readonly nav = inject(NavController);
  private readonly modals = inject(Modals);
  private readonly location = inject(Location);

  async handleSuccessfulResult({ sportEvent }: { readonly sportEvent: ScannedEvent }): Promise<void> {
    console.log('SNAP:', sportEvent);
    const match = scannedMatch(sportEvent, this.live.getLiveHeadersRunning());
    if (match) await this.nav.navigateForward(this.routes.getLiveSpecialRoute(match));
    else await this.showNotFound();
  }

  /** The scanner's page stays open. */
  handleOnClose(): void {}

  private async showNotFound(): Promise<void> {
    const { DefaultModal } = await import('bundles/every-visit');
    const modal = await this.modals.create({
      component: DefaultModal,
      componentProps: { message: _('match.not_found') },
      cssClass: 'custom-modal',
    });
    await modal.present();
    await modal.onDidDismiss();
    this.location.back();
  }
}
