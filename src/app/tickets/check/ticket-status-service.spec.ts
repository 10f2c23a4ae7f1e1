import type { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it } from 'vitest';
import { describeRequest, setUpSession, settled } from '../../../testing/session-fixture';
import { TicketStatusService } from './ticket-status-service';

let platform: HttpTestingController;
let tickets: TicketStatusService;

beforeEach(() => {
  const session = setUpSession();
  platform = session.platform;
  session.settings.icParams = {
    luckySixTicketDetailsUrl: 'https://draws.example/tickets/',
    luckySixBetDetailsUrl: 'https://draws.example/rounds?event=',
  };
  tickets = TestBed.inject(TicketStatusService);
});

it('encodes the typed code and PIN in the path', () => {
  const typed = { code: '../profile?a', pin: '1/2' };
  expect(describeRequest(tickets.getTicketByPinCode(typed))).toBe(
    'GET /ticketsStatus/1%2F2/..%2Fprofile%3Fa.json',
  );
});

it('returns the numbers and the results of the draws on a ticket', async () => {
  const details = tickets.getLuckySixTicketDetails('7', 'L1', 'sr_ME');
  const asked = (address: string) => platform.expectOne(({ urlWithParams: url }) => url.includes(address));
  asked('getLuckySixKey.json').flush({ string: 'key' });
  await settled();
  const ticket = asked('https://draws.example/tickets/L1?playerId=7&ticketNo=L1&locale=me');
  expect(ticket.request.headers.get('Authorization')).toBe('Basic key');
  const bets = [
    { eventId: 1, typeId: 0, value: '4,5' },
    { eventId: 2, typeId: 9, value: 'odd' },
    { eventId: 1, typeId: 4, value: '6' },
  ];
  ticket.flush({ products: [{ product: 'LuckySix', bets }] });
  await settled();
  const round = (event: number) => asked(`https://draws.example/rounds?event=${event}&product=LuckySix`);
  const first = round(1);
  expect(first.request.headers.get('version')).toBe('2');
  first.flush([{ result: 4 }, { result: 8 }]);
  round(2).flush(null);

  const { ticketResponse, luckySixRounds } = await details;
  const parsed = ticketResponse.products![0]!.bets!.map(({ parsedValue }) => parsedValue);
  expect(parsed).toEqual([['4', '5'], null, ['6']]);
  expect(luckySixRounds).toEqual({ 1: { results: [4, 8] }, 2: null });
});
