import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, firstValueFrom } from 'rxjs';
import { type ImageEntry, ImageService } from '../images/image-service';
import { Storage } from '../session/storage';
import { ParameterUtils } from '../settings/parameter-utils';
import { numberOf } from '../settings/number-of';

const HOUR = 3600000;

/** Decides on startup whether to show the commercial popup. */
@Service()
export class LandingPromoService {
  private readonly images = inject(ImageService);
  private readonly storage = inject(Storage);
  private readonly showPromoAfter =
    HOUR * (numberOf(inject(ParameterUtils).getIcParameterValue('commercialPopupShowingPeriod')) ?? 24);
  private readonly popupImages = new BehaviorSubject<readonly ImageEntry[] | null>(null);

  async initializePromo(): Promise<void> {
    const set = await firstValueFrom(this.images.getCommercialImages());
    const lastShown = await this.storage.get<number>('imageLastShowingTime');
    const due = lastShown === null || Date.now() - lastShown > this.showPromoAfter;
    if (due) this.popupImages.next(set.ImageWithTranslations);
  }

  openPromoImageSubject(): Observable<readonly ImageEntry[] | null> {
    return this.popupImages.asObservable();
  }
}
