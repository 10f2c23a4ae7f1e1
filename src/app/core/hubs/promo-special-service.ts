import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { EMPTY, type Observable, map, of, tap } from 'rxjs';
import { answerOf } from '../session/answer-of';
import { DomainService } from '../settings/domain-service';
import { ParameterUtils } from '../settings/parameter-utils';

/** The kinds of promotions that the client itself asks for. */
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
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly promoSpecialResourceId =
    inject(ParameterUtils).getIcParameterValue('promoSpecialResourceId');
  private resource: PromoSpecialResource | null = null;

  /** Null when there is no such promotion; no value at all when the operator has no promotions. */
  getPromotionObs(type: string, key: string): Observable<PromoSpecial | null> {
    if (!this.promoSpecialResourceId) return EMPTY;
    return this.getPromoSpecialResource().pipe(map((resource) => resource?.[type]?.[key] ?? null));
  }

  async getPromotionByRoute(address: string): Promise<PromoSpecial | null> {
    const resource = await answerOf(this.getPromoSpecialResource());
    const promotions = Object.values(resource).flatMap((type) => Object.values(type));
    return promotions.find(({ route }) => route && address.includes(route)) ?? null;
  }

  getPromoSpecialResource(): Observable<PromoSpecialResource> {
    if (this.resource) return of(this.resource);
    const id = encodeURIComponent(this.promoSpecialResourceId ?? '');
    return this.http
      .get<PromoSpecialResource>(`${this.domain.getAddress()}/getResource.json?resourceId=${id}`)
      .pipe(tap((resource) => (this.resource = resource)));
  }
}
