import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { OdFeedService } from '../../offer-data/feeds/od-feed-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { NavService } from '../../routing/nav-service';
import { OfferNavService } from '../../routing/offer-nav-service';
import { KeroService } from '../flash-bets/kero-service';
import { LiveMatch } from './live-match';

it('keeps the markets of a row when the match enters another phase', () => {
  const header = signal({ matchCode: 1, sport: 'S', home: 'A' });
  const result = signal({ phase: 'FIRST_HALF' });
  const positions = (_: string, phase: string) => [{ betPickGroupId: phase, columnPosition: 1 }];
  const betPicks = {
    version: () => 1,
    getLiveTopBetPickGroupPositionList: positions,
    getLiveSpecialBetPickGroupPositionList: () => [],
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: BetPickService, useValue: betPicks },
      { provide: KeroService, useValue: {} },
      { provide: LiveMessageProcessorService, useValue: { getLiveHeader: header, getLiveResults: result } },
      { provide: NavController, useValue: {} },
      { provide: NavService, useValue: {} },
      { provide: OdFeedService, useValue: { odFeedDisabledForCode: () => of(false) } },
      { provide: OfferNavService, useValue: {} },
    ],
  });
  const template =
    '{{ match().home }}: @for (position of groups(); track $index) { {{ position.betPickGroupId }} }';
  TestBed.overrideComponent(LiveMatch, { set: { template, imports: [] } });
  const fixture = TestBed.createComponent(LiveMatch);
  const renderedText = () => {
    fixture.componentRef.setInput('liveMatch', header());
    fixture.detectChanges();
    return fixture.nativeElement.textContent.trim();
  };
  expect(renderedText()).toBe('A:  FIRST_HALF');
  result.set({ phase: 'SECOND_HALF' });
  header.set({ ...header(), home: 'B' });
  expect(renderedText()).toBe('B:  FIRST_HALF');
});
