import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../../core/overlays/overlay-service';

/** What is said of the check of a user's identity and documents, always in the same dress. */
@Service()
export class VerificationAlert {
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  async show(message: string): Promise<HTMLIonAlertElement> {
    const header = await this.translate.getAsync('data_verification');
    return this.overlays.alert({ header, message });
  }
}
