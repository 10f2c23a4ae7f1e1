import { Service, inject } from '@angular/core';
import { EMPTY, type Observable, map, of, tap } from 'rxjs';
import { VudoApi } from '../requests/vudo-api';
import { responseOf } from '../session/response-of';
import { ParameterUtils } from '../settings/parameter-utils';

/** Promotion types that the client itself requests. */
export const PromoSpecialType = { CUP_CENTER: 'CUP_CENTER' } as const;

export interface PromoSpecial {
  readonly [key: string]: unknown;
  readonly route: string;
}

/** Promotions by type, then by key. */
export type PromoSpecialResource = Readonly<Record<string, Readonly<Record<string, PromoSpecial>>>>;

/** Finds the promotion that belongs to a toolbar item or a page address. */
@Service()
export class PromoSpecialService {
  private readonly api = inject(VudoApi);
  private readonly promoSpecialResourceId =
    inject(ParameterUtils).getIcParameterValue('promoSpecialResourceId');
  private resource: PromoSpecialResource | null = null;

  /** Emits `null` if there is no such promotion. Completes without a value if the operator has no promotions. */
  getPromotionObs(type: string, key: string): Observable<PromoSpecial | null> {
    if (!this.promoSpecialResourceId) return EMPTY;
    return this.getPromoSpecialResource().pipe(map((resource) => resource?.[type]?.[key] ?? null));
  }

  async getPromotionByRoute(address: string): Promise<PromoSpecial | null> {
    const resource = await responseOf(this.getPromoSpecialResource());
    const promotions = Object.values(resource).flatMap((type) => Object.values(type));
    return promotions.find(({ route }) => route && address.includes(route)) ?? null;
  }

  getPromoSpecialResource(): Observable<PromoSpecialResource> {
    if (this.resource) return of(this.resource);
    const resourceId = this.promoSpecialResourceId ?? '';
    return this.api
      .get<PromoSpecialResource>('/getResource.json', { resourceId })
      .pipe(tap((resource) => (this.resource = resource)));
  }
}
