import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { offerBackend } from '../../../../testing/offer-providers';
import { AppSettings } from '../../../core/settings/app-settings';
import { BetPickService } from '../../../offer-data/catalogue/bet-pick-service';
import type { EsMatch } from '../../../offer-data/prematch/es-match';
import { TicketService } from '../../../tickets/ticket-service';
import { PlayersFilter } from './players-filter';

it('keeps the order of the markets if another duel has only some of them', () => {
  TestBed.configureTestingModule({
    providers: [{ provide: TicketService, useValue: { hasTipTypeForMatch: () => false } }],
  });
  offerBackend();
  TestBed.inject(AppSettings).application = 'MOBILE';
  const betPicks = TestBed.inject(BetPickService);
  const group = (id: number) => ({ id, name: '', sport: 'S', tipTypes: [id], lineCode: 7 });
  betPicks.data = {
    betPickGroupMap: { 1: group(1), 2: group(2) },
    betLines: [{ code: 7, name: 'Players' }],
  };
  const positions = [1, 2].map((id) => ({ betPickGroupId: id, columnPosition: id, picksPerRow: 1 }));
  betPicks.betPages = { MOBILE_PREMATCH_TOP: { S: { DEFAULT: [{ betPickGroupPositions: positions }] } } };

  const fixture = TestBed.createComponent(PlayersFilter);
  const duel = (id: number, odds: EsMatch['odds']) => ({ id, sport: 'S', kickOffTime: 0, odds }) as EsMatch;
  fixture.componentRef.setInput('matches', [duel(1, { 1: 1.5, 2: 2.5 }), duel(2, { 1: 3.5 })]);
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  host.querySelector('button')!.click();
  fixture.detectChanges();
  const odds = [...host.querySelectorAll('qz-odd')].map((odd) => parseFloat(odd.textContent));
  expect(odds).toEqual([1.5, 2.5, 3.5]);
});
