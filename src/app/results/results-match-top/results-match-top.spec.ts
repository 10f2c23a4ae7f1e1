/*
 * Renders one match row with stubbed services and checks which card counts are visible. The
 * handler stub returns the input unchanged, so the row works on plain data without pushed changes.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { EMPTY } from 'rxjs';
import { expect, it } from 'vitest';
import { GoogleAnalyticsHelperService } from '../../analytics/google-analytics-helper-service';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import type { ResultMatch } from '../result-match';
import { ResultsHandlerService } from '../results-handler-service';
import { ResultsMatchTop } from './results-match-top';

it('shows the cards of the away team even if the home team has none', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ResultsHandlerService, useValue: { current: (match: ResultMatch) => match } },
      { provide: FavoriteService, useValue: { isMatchFavorite: () => false } },
      { provide: GoogleAnalyticsHelperService, useValue: { getScrollEventObservable: () => EMPTY } },
    ],
  });
  const row = TestBed.createComponent(ResultsMatchTop);
  // Without a `resultsType`, the row takes its score from `matchResult` and does not ask the live
  // offer.
  row.componentRef.setInput('esMatch', {
    matchCode: 1,
    sport: 'S',
    status: 1,
    kickOffTime: 0,
    matchResult: { homeStat: { FULLTIME_YC: 2 }, awayStat: { FULLTIME_RC: 1 } },
  });
  await row.whenStable();
  // Hidden elements are left out. The class and the text are joined below, so one comparison
  // covers colour, number and order.
  const cards = [...row.nativeElement.querySelectorAll('qz-result-value:not(.display-none)')];
  expect(cards.map((card: Element) => card.className + card.textContent)).toEqual(['yellow2', 'red1']);
});
