/*
 * Checks that the page of a super match recovers from a failed request for its duels. The match
 * itself loads at once, the first request for the duels fails, and a retry must then show the one
 * duel.
 */
import { NO_ERRORS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { TranslatePipe, provideTranslateService } from '@ngx-translate/core';
import { type Observable, of, throwError } from 'rxjs';
import { expect, it } from 'vitest';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { PrematchService } from '../../offer-data/prematch/prematch-service';
import { SuperMatchSpecial } from './super-match-special';

it('offers a retry if the duels fail to load', async () => {
  // The stub below reads this variable on each call, so a later assignment changes what the retry
  // receives.
  let duels: Observable<unknown> = throwError(() => new Error('503'));
  const offer = { getMatchSpecial: () => of({ matchCode: 7 }), getOfferForSuperMatch: () => duels };
  const route = { snapshot: { paramMap: convertToParamMap({ matchId: '1' }) } };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ActivatedRoute, useValue: route },
      { provide: GoogleAnalyticsService, useValue: { sendViewItemEvent: () => undefined } },
      { provide: PrematchService, useValue: offer },
    ],
  });
  // Without their components, the child elements are plain HTML elements. The test can therefore
  // send the retry event itself, and needs none of the children's services.
  TestBed.overrideComponent(SuperMatchSpecial, {
    set: { imports: [TranslatePipe], schemas: [NO_ERRORS_SCHEMA] },
  });
  const page = TestBed.createComponent(SuperMatchSpecial);
  await page.whenStable();
  // Must come before the event, or the retry would fail again.
  duels = of({ esMatches: [{ id: 2 }] });
  page.nativeElement.querySelector('qz-failure').dispatchEvent(new Event('retry'));
  await page.whenStable();
  expect(page.nativeElement.querySelectorAll('qz-super-submatch-top')).toHaveLength(1);
});
