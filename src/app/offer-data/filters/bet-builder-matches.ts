import { Service, inject } from '@angular/core';
import { Subscription } from 'rxjs';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** Tells whether several markets of a live match can be combined in one of the outside bet builders. */
@Service()
export class BetBuilderMatches {
  private readonly parameters = inject(ParameterUtils);
  private readonly viewType = inject(ViewTypeService);
  private enabled = false;
  private viewTypeChanges = Subscription.EMPTY;

  init(): void {
    this.viewTypeChanges.unsubscribe();
    this.viewTypeChanges = this.viewType.getViewTypeAsObservable().subscribe((viewType) => {
      const ownSwitch = viewType === 'DESKTOP' ? 'exeBetBuilderEnabled' : 'exeBetBuilderEnabledMobile';
      this.enabled = [ownSwitch, 'betGeniusMultibetWidget.enabled'].some((key) =>
        this.parameters.isIcParameterOn(key),
      );
    });
  }

  isEnabled(): boolean {
    return this.enabled;
  }

  /** Football only, and only from the feeds that the builders know. */
  isAvailableForMatch({ sport, externalId }: { sport: string; externalId?: string | null }): boolean {
    return this.enabled && sport === 'S' && /^(BA|BG)/.test(externalId ?? '');
  }
}
