import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { NEVER, map } from 'rxjs';
import type { OfferFilter } from '../../core/offer/filter-parameters';
import { TranslationsService } from '../../core/texts/translations-service';
import { CategoriesService } from '../../offer-data/prematch/categories-service';
import { fillRoute } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { MenuEntry } from '../../shared-ui/menu-entry/menu-entry';
import { offerList } from '../offer-list';

/** Link to the leagues with a promo tag. It is shown only if there are any in the selected time. */
@Component({
  selector: 'qz-categories-promo-list',
  imports: [MenuEntry, RouterLink],
  template: `
    @if (hasLeagues() && translatedTag(); as name) {
      <a qzMenuEntry arrow icon="icon-promo" [routerLink]="address()">{{ name }}</a>
    } @else if (hasLeagues() !== false) {
      <div class="awaited"></div>
    }
  `,
  styles: '.awaited { height: var(--qz-touch) }',
})
export class CategoriesPromoList {
  readonly tag = input.required<string>();
  /** Every new value reloads the leagues. */
  readonly filterParams = input<OfferFilter>();

  /**
   * Keeps its value while another time is loading. Until the first response the link's space is reserved, so
   * that the sports below don't move.
   */
  protected readonly hasLeagues = linkedSignal<boolean | undefined, boolean | undefined>({
    source: () => {
      const response = this.response.value();
      if (!response && !this.response.hasFailed()) return undefined;
      return !!response?.categories?.some(({ children }) => children?.length);
    },
    computation: (has, previous) => has ?? previous?.value,
  });
  protected readonly address = computed(
    () => `/${fillRoute(AppNavigationRoutes.PROMO_LEAGUES, { tag: this.tag() })}`,
  );
  protected readonly translatedTag = computed(() => {
    const names = this.names();
    return names && (names[this.tag()] ?? this.tag());
  });

  private readonly categories = inject(CategoriesService);
  private readonly translations = inject(TranslationsService);
  private readonly names = toSignal(
    this.translations.isPromoDataReady().pipe(map(() => this.translations.promoTagMap)),
  );
  private readonly response = offerList(
    () => `promo-${this.tag()}-${this.filterParams()?.type}-${this.filterParams()?.child}`,
    () => {
      const filter = this.filterParams();
      return filter ? this.categories.getCategoriesForPromoTag(this.tag(), filter) : NEVER;
    },
  );
}
