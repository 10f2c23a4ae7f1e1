import { Injector, Service, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { reportFailedDialog } from '../core/overlays/failed-dialog';
import { Modals } from '../core/overlays/modals';
import type { FrameModal } from '../core/device/frame-modal';

@Service()
export class FrameInModal implements FrameModal {
  private readonly injector = inject(Injector);
  private readonly modals = inject(Modals);
  private readonly platform = inject(Platform);
  private readonly openUrls = new Set<string>();

  /** Opens an external page in a dialog. Ignores repeated taps while the page is loading or open. */
  async open(url: string): Promise<void> {
    if (this.openUrls.has(url)) return;
    this.openUrls.add(url);
    try {
      const modal = await this.frame(url);
      void modal.onDidDismiss().then(() => this.openUrls.delete(url));
      await modal.present();
    } catch (error) {
      this.openUrls.delete(url);
      await reportFailedDialog(this.injector, error, { keepsPage: true });
    }
  }

  private async frame(url: string): Promise<HTMLIonModalElement> {
    const { Frame } = await import('bundles/every-visit');
    return this.modals.create({
      component: Frame,
      componentProps: { url },
      backdropDismiss: true,
      keepsPage: true,
      animated: !this.platform.is('ios'),
      cssClass: 'custom-modal custom-modal-links custom-modal-iframe',
    });
  }
}
