import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { KeroService } from '../../live/flash-bets/kero-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { MenuEntry } from '../../shared-ui/menu-entry/menu-entry';
import { CategoriesPromoList } from '../categories-promo-list/categories-promo-list';

/** Links of the pre-match offer besides its sports: promoted leagues and flash bets. */
@Component({
  selector: 'qz-offer-specials',
  imports: [CategoriesPromoList, MenuEntry, RouterLink, TranslatePipe],
  template: `
    @for (tag of tags(); track tag) {
      <qz-categories-promo-list [tag]="tag" [filterParams]="filterParams()" />
    }
    @if (hasKeroEvents()) {
      <a qzMenuEntry arrow icon="icon-kero" [routerLink]="keroAddress">{{ 'kero.menu_item' | translate }}</a>
    }
  `,
  styles: ':host { display: block; background: var(--qz-surface) }',
})
export class OfferSpecials {
  /** Every new value reloads the promoted leagues. */
  readonly filterParams = input<OfferFilter>();

  private readonly parameters = inject(ParameterUtils);
  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly keroEvents = toSignal(inject(KeroService).getPrematchEventsUpdatedAsObservable());
  private readonly keroDeskEnabled = this.parameters.isIcParameterOn('kero.enableDeskMultiView');

  protected readonly keroAddress = `/${AppNavigationRoutes.KERO_SPORTS}`;
  protected readonly tags = linkedSignal<unknown, readonly string[]>({
    source: this.filterParams,
    computation: (_, previous) => {
      const tags = this.parameters.getParameterValue<string>('VUDO_PREMATCH_PROMO_TAGS');
      return tags ? [...new Set(tags.split('#'))].filter(Boolean) : (previous?.value ?? []);
    },
  });
  protected readonly hasKeroEvents = computed(
    () =>
      (this.viewType() === 'MOBILE' || this.keroDeskEnabled) &&
      Object.keys(this.keroEvents() ?? {}).length > 0,
  );
}
