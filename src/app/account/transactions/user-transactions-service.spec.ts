import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { UserTransactionsService } from './user-transactions-service';

const ADDRESS = 'https://draws.example/tickets/';

function setUp(address: string | undefined, templates: string | null = null) {
  const { settings, platform } = setUpSession();
  settings.icParams = { luckySixTicketDetailsUrl: address, exefeedNewVirtualGamesClientUUID: 'c' };
  settings.parameterValueMap = { NS7_TICKET_DETAILS_URL_CONFIGURATION: { value: templates, level: 'ROOT' } };
  return { service: TestBed.inject(UserTransactionsService), platform };
}

it('requests transactions and the tickets of providers', () => {
  const { service } = setUp(undefined);
  const history = { month: null, previousNext: null, startId: null, transactionHistoryView: 'WEEK' } as const;
  const sent = [
    service.getUserTransactions(),
    service.getFilteredUserTransaction({ days: '7', page: 2 }),
    service.getFilteredUserTransactionHistory(history),
    service.getTicketDetails('1', 'a', 'ALEA', 'd'),
    service.getBetRadarTicketDetails('1', 'a', 'BET_RADAR', null),
    service.getTranslatedExefeedTicketDetails('1', 'g'),
  ].map(describeRequest);
  expect(sent).toEqual([
    'GET /profile/transactions.json',
    'PUT /profile/transactions.html {"days":"7","page":2}',
    'POST /profile/transactionHistory.html {"month":null,"previousNext":null,"startId":null,"transactionHistoryView":"WEEK"}',
    'GET /profile/ticketDetailsById.json?ticketId=1&application=a&provider=ALEA&domain=d',
    'GET /profile/ticketDetailsBetRadarById.json?ticketId=1&application=a&provider=BET_RADAR',
    'GET /getExefeedTicketTranslation.json?ticketID=1&gameCode=g&clientUuid=c',
  ]);
});

it('loads an NSoft ticket from the address of its product without the key, or from the common address with it', () => {
  const { service, platform } = setUp(
    ADDRESS,
    'Six,Next@https://six.example/$ticketBarcode$/$locale$;@x;Other@',
  );
  service.getNSoftKey();
  platform.expectOne(({ url }) => url.endsWith('/getLuckySixKey.json')).flush({ string: 'key' });
  TestBed.inject(TranslateService).use('sr_ME');

  service.getNSoftTicketDetails('u', '4/2', 'Next').subscribe();
  const own = platform.expectOne(({ url }) => url === 'https://six.example/4%2F2/me').request;
  expect(own.headers.has('Authorization')).toBe(false);

  service.getNSoftTicketDetails('u', '42', 'Other').subscribe();
  const common = platform.expectOne(({ url }) => url === `${ADDRESS}42`).request;
  expect(common.headers.get('Authorization')).toBe('Basic key');
  expect(common.urlWithParams).toContain('?playerId=u&ticketNo=42&locale=me');
});

it.each([
  [-1, 'lost'],
  [1, 'payedout'],
  [2, 'as it was'],
])('falls back to the platform’s copy if NSoft fails: status %i becomes "%s"', (pstatus, value) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { service, platform } = setUp(ADDRESS);
  const listener = vi.fn();
  service.getNSoftTicketDetails('u', '42', null, 'e1').subscribe(listener);
  const ticketDetails = JSON.stringify({ bets: [{ title: 'n', outcome: { title: 't', value: 'v' } }] });
  const status = { value: 'as it was' };
  platform
    .expectOne(({ urlWithParams }) => urlWithParams.includes('/ticketDetailsByETicketId.json?eTicketId=e1'))
    .flush({ pstatus, status, externalCode: '42', payinTime: 7, ticketDetails });
  const bets = [{ name: 'n', type: 't', value: 'v' }];
  expect(listener).toHaveBeenCalledWith({
    message: expect.objectContaining({ status: { value }, barcode: '42', createdAt: 7, bets }),
  });
});

it('fails without a request if there is neither an address nor the id of a copy', () => {
  const { service } = setUp(undefined);
  const error = vi.fn();
  service.getNSoftTicketDetails('u', '42').subscribe({ error });
  expect(error).toHaveBeenCalledOnce();
  TestBed.inject(HttpTestingController).expectNone(() => true);
});
