import { Service, inject } from '@angular/core';
import { Modals } from '../core/overlays/modals';
import type { FrameModal } from '../core/device/frame-modal';
import { UtilsService } from '../core/device/utils-service';

@Service()
export class FrameInModal implements FrameModal {
  private readonly modals = inject(Modals);
  private readonly utils = inject(UtilsService);

  async open(url: string): Promise<void> {
    const { Frame } = await import('./frame/frame');
    const modal = await this.modals.create({
      component: Frame,
      componentProps: { url },
      backdropDismiss: true,
      animated: !this.utils.isPlatformIos(),
      cssClass: 'custom-modal custom-modal-links custom-modal-iframe',
    });
    await modal.present();
  }
}
