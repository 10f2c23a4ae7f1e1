import { Service, inject } from '@angular/core';
import { LandingPromoService } from '../../core/hubs/landing-promo-service';
import { type ImageEntry, ImageService } from '../../core/images/image-service';
import { Modals } from '../../core/overlays/modals';
import { Storage } from '../../core/session/storage';
import { numberOf } from '../../core/settings/number-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';

/** Shows the operator's images in a popup on startup, when it is time to show them again. */
@Service()
export class LandingPromoHandlerService {
  private readonly promo = inject(LandingPromoService);
  private readonly images = inject(ImageService);
  private readonly modals = inject(Modals);
  private readonly storage = inject(Storage);
  private readonly timeout =
    1000 * (numberOf(inject(ParameterUtils).getIcParameterValue('commercialPopupCloseTimeout')) || 5);

  init(): Promise<void> {
    this.promo.openPromoImageSubject().subscribe((images) => void this.openPromoImage(images));
    return this.promo.initializePromo();
  }

  async openPromoImage(images: readonly ImageEntry[] | null): Promise<void> {
    if (!images?.length) return;
    try {
      const { LandingPromo } = await import('bundles/account');
      const imageUrls = images.map(({ iImage }) => this.images.getImageSrc(iImage.id, iImage.fileType));
      const modal = await this.modals.create({
        component: LandingPromo,
        componentProps: { images, imageUrls, timeout: this.timeout },
        cssClass: 'custom-modal-landing-home-popup',
        backdropDismiss: false,
      });
      void modal.onDidDismiss().then(() => this.storage.set('imageLastShowingTime', Date.now()));
      await modal.present();
    } catch (error) {
      console.warn('Could not show the commercial popup:', error);
    }
  }
}
