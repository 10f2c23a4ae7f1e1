import { Service, computed, inject } from '@angular/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { betBuilderFor } from './bet-builders';

/** Tells whether several markets of a live match can be combined in an external bet builder. */
@Service()
export class LiveTicketBuilderService {
  private readonly parameters = inject(ParameterUtils);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly enabled = computed(() => {
    const exeParameter =
      this.viewType() === 'DESKTOP' ? 'exeBetBuilderEnabled' : 'exeBetBuilderEnabledMobile';
    const widget = this.parameters.getIcParameterValue<{ enabled?: string }>('betGeniusMultibetWidget');
    return (
      widget?.enabled === 'true' ||
      [exeParameter, 'betGeniusMultibetWidget.enabled'].some((key) => this.parameters.isIcParameterOn(key))
    );
  });

  isEnabled(): boolean {
    return this.enabled();
  }

  /** Only football matches, and only from the feeds that the bet builders support. */
  isAvailableForMatch({ sport, externalId }: { sport: string; externalId?: string | null }): boolean {
    return this.isEnabled() && sport === 'S' && !!betBuilderFor(externalId);
  }
}
