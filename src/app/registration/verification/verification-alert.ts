import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OverlayService } from '../../core/overlays/overlay-service';

/** Shows messages about the verification of the user's identity and documents, all with the same title. */
@Service()
export class VerificationAlert {
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);

  async show(message: string): Promise<HTMLIonAlertElement> {
    const header = await this.translate.getAsync('data_verification');
    return this.overlays.alert({ header, message });
  }
}
