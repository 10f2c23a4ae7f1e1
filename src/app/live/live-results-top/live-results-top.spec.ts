import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it } from 'vitest';
import { FavoriteService } from '../../offer-data/favourites/favorite-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { LiveResultsTop } from './live-results-top';

describe('LiveResultsTop', () => {
  const result = signal<object | undefined>(undefined);

  function create(sport: string) {
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: LiveMessageProcessorService, useValue: { getLiveResults: () => result() } },
        { provide: NavController, useValue: {} },
        { provide: OfferNavService, useValue: {} },
      ],
    });
    const fixture = TestBed.createComponent(LiveResultsTop);
    const kickOffTime = new Date(2026, 2, 1, 23, 30).getTime();
    const liveMatch = { id: 7, matchCode: 1, kickOffTime, home: 'A', away: 'B', matchInfo: 'Moved' };
    fixture.componentRef.setInput('liveMatch', liveMatch);
    fixture.componentRef.setInput('sport', sport);
    fixture.detectChanges();
    const all = (css: string): HTMLElement[] => {
      fixture.detectChanges();
      return [...fixture.nativeElement.querySelectorAll(css)];
    };
    return { all };
  }

  it('updates the score, and marks who serves', () => {
    const { all } = create('T');
    expect(all('.score, .serve')).toHaveLength(0);
    const homeStat = { CURRENT_SCORE: 1, CURRENT_PERIOD_SCORE: 4, GAME_SCORE: 50 };
    const awayStat = { CURRENT_SCORE: 0, CURRENT_PERIOD_SCORE: 3, GAME_SCORE: 40 };
    result.set({ servingPlayer: 'AWAY', homeStat, awayStat });
    expect(all('.score').map(({ textContent }) => textContent)).toEqual(['10', '43', 'Ad40']);
    expect(all('.serve.away')).toHaveLength(1);
  });

  it('stores the favourite under the local day of the kick-off, and removes it again', () => {
    const { all } = create('S');
    const { liveMatchFavoriteMap: days } = TestBed.inject(FavoriteService);
    all('qz-favorite-star button')[0]!.click();
    expect(all('qz-favorite-star .selected')).toHaveLength(1);
    expect([...days]).toEqual([['2026-03-01', new Set(['7'])]]);
    all('qz-favorite-star button')[0]!.click();
    expect([all('qz-favorite-star .selected').length, days.size]).toEqual([0, 0]);
  });

  it('opens the match info, and closes it with a tap', () => {
    const { all } = create('S');
    all('.info')[0]!.click();
    expect(all('.match-info-txt')[0]!.textContent).toContain('Moved');
    all('.match-info-txt')[0]!.click();
    expect(all('.match-info-txt')).toHaveLength(0);
  });
});
