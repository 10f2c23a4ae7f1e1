import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import type { PinPokerTournament } from '../poker-details';
import { TournamentDetails } from './tournament-details';

const TOURNAMENT: PinPokerTournament = {
  name: 'T',
  starttournament: 1,
  startregistration: 0,
  buyin: 0,
  entryfee: 0,
  minrake: 0,
  minhandsplayed: 0,
  guaranteedamount: 0,
  startingchips: 0,
  rebuycount: 0,
  addoncount: 0,
  gametype: 3,
  status: 3,
  tablesize: 9,
};

it.each<[Partial<PinPokerTournament>, Readonly<Record<string, string | undefined>>]>([
  [
    {},
    {
      poker_tournament_type: 'Freeroll',
      poker_start_registration: undefined,
      'global.payIn': '-',
      poker_registration_condition: '-',
      poker_guaranteed_amount: '-',
      poker_game_type: '',
      poker_tournament_status: '',
    },
  ],
  [{ entryfee: 250 }, { poker_tournament_type: 'Freeroll', 'global.payIn': '2.50' }],
  [
    { buyin: 2500, entryfee: 250 },
    { poker_tournament_type: 'Freezout', 'global.payIn': '25.00 + 2.50' },
  ],
  [
    { buyin: 2500, rebuycount: 1, minrake: 500, minhandsplayed: 20 },
    {
      poker_tournament_type: 'Reentry',
      'global.payIn': '25.00',
      poker_registration_condition: 'poker_tournament_min_rake 5.00, poker_tournament_min_handplayed 20',
      poker_rebuy_option: 'global.yes',
      poker_addon_option: 'global.no',
    },
  ],
  [
    { addoncount: 1, minhandsplayed: 20 },
    { poker_registration_condition: 'poker_tournament_min_handplayed 20' },
  ],
])('shows for %j: %j', async (change, expected) => {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: UserDialogs, useValue: {} }],
  });
  const fixture = TestBed.createComponent(TournamentDetails);
  fixture.componentRef.setInput('tournament', { ...TOURNAMENT, ...change });
  fixture.componentRef.setInput('playNow', () => undefined);
  await fixture.whenStable();
  const rows = [...(fixture.nativeElement as HTMLElement).querySelectorAll('dt')].map((caption) => [
    caption.textContent.replace(':', ''),
    caption.nextElementSibling!.textContent.replace(/\s+/g, ' ').trim(),
  ]);
  const shownRows = Object.fromEntries(rows);
  expect(Object.fromEntries(Object.keys(expected).map((key) => [key, shownRows[key]]))).toEqual(expected);
});
