import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { PromoSpecialService } from './promo-special-service';

const CUP = { route: '/sr/kup' };
const RESOURCE = { OTHER: { sr: { route: '' } }, CUP_CENTER: { sr: CUP, en: { route: '/en/cup' } } };

describe('PromoSpecialService', () => {
  let http: HttpTestingController;
  const request = () => http.expectOne('/vudo/getResource.json?resourceId=7');

  function promotions(promoSpecialResourceId?: string): PromoSpecialService {
    const settings = TestBed.inject(AppSettings);
    settings.properties = { context: 'vudo' };
    settings.icParams = { promoSpecialResourceId };
    return TestBed.inject(PromoSpecialService);
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    http = TestBed.inject(HttpTestingController);
  });

  it('requests the resource once, and again only after a failure', async () => {
    const service = promotions('7');
    const seen = vi.fn();
    service.getPromotionObs('CUP_CENTER', 'sr').subscribe({ next: seen, error: () => seen('failed') });
    request().flush('', { status: 500, statusText: 'broken' });
    service.getPromotionObs('CUP_CENTER', 'sr').subscribe(seen);
    request().flush(RESOURCE);
    service.getPromotionObs('CUP_CENTER', 'mk').subscribe(seen);
    service.getPromotionObs('NONE', 'sr').subscribe(seen);
    expect(seen.mock.calls.flat()).toEqual(['failed', CUP, null, null]);
    expect(await service.getPromotionByRoute('https://site.example/sr/kup/1')).toBe(CUP);
    expect(await service.getPromotionByRoute('/sr/rezultati')).toBeNull();
    http.verify();
  });

  it('completes without a value if the operator has no promotions', () => {
    const seen = vi.fn();
    promotions()
      .getPromotionObs('CUP_CENTER', 'sr')
      .subscribe({ next: seen, complete: () => seen('end') });
    expect(seen.mock.calls).toEqual([['end']]);
    http.verify();
  });
});
