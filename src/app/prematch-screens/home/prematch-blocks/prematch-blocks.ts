import { Component } from '@angular/core';
import { Ga4ProductList } from '../../../analytics/analytics-events';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { type BlockSource, PrematchBlock } from './prematch-block';

/** Maximum number of matches. The platform calls this parameter `offset`. */
const MAX_MATCHES = 5;

@Component({
  selector: 'qz-top-container',
  imports: [PrematchBlock],
  template: '<qz-prematch-block [source]="source" />',
})
export class TopContainer {
  protected readonly source: BlockSource = {
    location: 'top-container',
    category: Ga4ListCategory.TOP,
    list: Ga4ProductList.TOP,
    sports: (offer) => offer.getSportsForTopMatches(),
    matches: (offer, sport) => offer.getOfferTopMatches(sport, MAX_MATCHES),
  };
}

@Component({
  selector: 'qz-bonus-top-container',
  imports: [PrematchBlock],
  template: '<qz-prematch-block [source]="source" />',
})
export class BonusTopContainer {
  protected readonly source: BlockSource = {
    location: 'bonus-top-container',
    category: Ga4ListCategory.BONUS,
    list: Ga4ProductList.BONUS,
    sports: (offer) => offer.getSportsForBonusMatches(),
    matches: (offer, sport) => offer.getBonusMatches(sport, MAX_MATCHES),
  };
}

@Component({
  selector: 'qz-last-minute-container',
  imports: [PrematchBlock],
  template: '<qz-prematch-block [source]="source" />',
})
export class LastMinuteContainer {
  protected readonly source: BlockSource = {
    location: 'last-minute-container',
    category: Ga4ListCategory.LAST_MINUTE,
    list: Ga4ProductList.TIME,
    canShowAll: true,
    sports: (offer) => offer.getSportsForLastMinuteMatches(),
    matches: (offer, sport) => offer.getOfferLastMinuteMatches(sport, MAX_MATCHES),
  };
}
