import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { VibrationService } from '../../core/device/vibration-service';
import type { EsMatch } from '../../offer-data/prematch/es-match';
import { TicketService } from '../../tickets/ticket-service';
import { Odd } from './odd';

it.each([
  [{}, { matchListCategory: undefined, matchIndexFromList: 0 }],
  [
    { matchListCategory: 'Top', matchIndexFromList: 3 },
    { matchListCategory: 'Top', matchIndexFromList: 3 },
  ],
])('passes its position in the list to the slip: %o', async (inputs, position) => {
  const tickets = { hasTipTypeForMatch: () => false, addPrematchTipToTicket: vi.fn() };
  const vibration = { vibrateCustom: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: TicketService, useValue: tickets },
      { provide: VibrationService, useValue: vibration },
    ],
  });
  offerBackend();
  const match = { home: 'Lions', away: 'Bears', leagueName: 'Cup' } as EsMatch;
  const odd = TestBed.createComponent(Odd);
  const given = { sport: 'S', matchCode: 7, match, tipTypeCode: 1, oddValue: 1.8, ...inputs };
  for (const [name, value] of Object.entries(given)) odd.componentRef.setInput(name, value);
  await odd.whenStable();
  odd.nativeElement.querySelector('button').click();
  expect(tickets.addPrematchTipToTicket.mock.calls).toEqual([
    [1, 1.8, 'NULL', match, true, undefined, position],
  ]);
  expect(vibration.vibrateCustom).toHaveBeenCalledWith(30);
});
