import { TestBed } from '@angular/core/testing';
import { EMPTY, Subject, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { PlatformClock } from '../../core/requests/platform-clock';
import { Storage } from '../../core/session/storage';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { dayOf } from '../../core/texts/day-of';
import { SettingsService } from '../settings/settings-service';
import { UserService } from '../user/user-service';
import { FcmService } from './fcm-service';
import { ResultsNotificationService } from './results-notification-service';

const match = (code: number, scoreTypes = '', status = 0) => ({
  code,
  sport: 'S',
  status,
  kickOffTime: Date.now(),
  ticketStatusTipType: [{ scoreTypes }],
});
const matches = [match(1), match(2, 'FT,CORNERS'), match(3, '', 2)] as const;
const TICKET = { bookCode: 1, round: 7, ticketStatusSystem: [{ ticketStatusMatch: matches }] };
const TODAY = dayOf(Date.now());

const push = {
  isBrowser: () => isBrowser,
  getToken: vi.fn((): string | null => 'token'),
  browserToken: async () => 'token',
  subscribeTopik: vi.fn(async (_topic: string) => undefined),
  unsubscribeTopik: vi.fn(async (_topic: string) => undefined),
  subscribeWebTokenToTopics: vi.fn(),
  unsubscribeWebTokenFromTopics: vi.fn(),
};
let isBrowser: boolean;
let resultsDisabled: boolean;
let stored: string | null;
let inOtherTab: () => void;
let results: ResultsNotificationService;

beforeEach(() => {
  vi.clearAllMocks();
  isBrowser = true;
  resultsDisabled = false;
  stored = null;
  push.subscribeWebTokenToTopics.mockReturnValue(of({}));
  push.unsubscribeWebTokenFromTopics.mockReturnValue(of({}));
  TestBed.configureTestingModule({
    providers: [
      { provide: FcmService, useValue: push },
      { provide: ParameterUtils, useValue: { isIcParameterOn: () => true } },
      { provide: UserService, useValue: { getTicketByUuid: () => of({ ITicket: TICKET }) } },
      { provide: SettingsService, useValue: { getNotificationSettings: () => of({ resultsDisabled }) } },
      {
        provide: Storage,
        useValue: {
          get: async () => stored,
          set: async (_: string, text: string) => (stored = text),
          onChangeInOtherTab: (_: unknown, changed: () => void) => (inOtherTab = changed),
        },
      },
    ],
  });
  results = TestBed.inject(ResultsNotificationService);
});

it('subscribes to the open matches of a new ticket, for football to the full-time result if a tip needs it', async () => {
  const paid = new Subject<string>();
  await results.initMatchMap(paid);
  paid.next('t');
  await vi.waitFor(() => expect(stored).toBe(`#${TODAY};1,7,1;1,7,2,FT;1,7,2,CORNERS`));
  expect(push.subscribeWebTokenToTopics.mock.calls).toEqual([
    ['token', ['result_1_7_1', 'result_sc_1_7_2_FT', 'result_sc_1_7_2_CORNERS']],
  ]);
  expect(results.isFullTicketSubscribedForNotifications(TICKET)).toBe(true);
  await results.unsubscribeMatchForNotification(TICKET, matches[0]);
  expect(results.isFullTicketSubscribedForNotifications(TICKET)).toBe(false);
});

it('does not subscribe to the matches of a ticket if the user has switched off results', async () => {
  resultsDisabled = true;
  await results.subscribeTicketForResNotifications('t');
  expect(push.subscribeWebTokenToTopics).not.toHaveBeenCalled();
});

it.each([
  [
    'the request fails',
    () => push.subscribeWebTokenToTopics.mockReturnValueOnce(throwError(() => new Error('down'))),
  ],
  ['the browser has no push token', () => push.getToken.mockReturnValueOnce(null)],
])('does not count a match as subscribed if %s, and can be called again', async (_, arrange) => {
  vi.spyOn(console, 'error').mockReturnValue();
  arrange();
  await results.subscribeAllTicketMatchesForNotifications(TICKET);
  expect(results.isMatchSubscribedForNotifications(TICKET, matches[0])).toBe(false);
  await results.subscribeMatchForNotification(TICKET, matches[0]);
  expect(results.isMatchSubscribedForNotifications(TICKET, matches[0])).toBe(true);
});

it.each([
  ['a match', () => results.unsubscribeMatchForNotification(TICKET, matches[0])],
  ['a ticket', () => results.unsubscribeAllTicketMatchesForNotifications(TICKET)],
])('still counts %s as subscribed if unsubscribing fails', async (_, leave) => {
  vi.spyOn(console, 'error').mockReturnValue();
  await results.subscribeAllTicketMatchesForNotifications(TICKET);
  push.unsubscribeWebTokenFromTopics.mockReturnValueOnce(throwError(() => new Error('down')));
  await leave();
  expect(results.isFullTicketSubscribedForNotifications(TICKET)).toBe(true);
  await leave();
  expect(results.isMatchSubscribedForNotifications(TICKET, matches[0])).toBe(false);
});

it('subscribes the device to each topic only once, and unsubscribes it', async () => {
  isBrowser = false;
  await results.subscribeMatchForNotification(TICKET, matches[0]);
  await results.subscribeMatchForNotification(TICKET, matches[0]);
  expect(push.subscribeTopik.mock.calls).toEqual([['result_1_7_1']]);
  await results.unsubscribeMatchForNotification(TICKET, matches[0]);
  expect(push.unsubscribeTopik.mock.calls).toEqual([['result_1_7_1']]);
  expect(stored).toBe('');
});

it('keeps the subscriptions that another tab has changed', async () => {
  await results.initMatchMap(EMPTY);
  stored = `#${TODAY};1,7,9`;
  await results.subscribeMatchForNotification(TICKET, matches[0]);
  expect(stored).toBe(`#${TODAY};1,7,9;1,7,1`);
  stored = '';
  inOtherTab();
  await vi.waitFor(() => expect(results.isMatchSubscribedForNotifications(TICKET, matches[0])).toBe(false));
});

it('unsubscribes from the topics of past days on startup', async () => {
  stored = `#2020-01-01;1,1,5;1,1,5,FT#${TODAY};1,7,1#2020-01-02`;
  await results.initMatchMap(EMPTY);
  expect(stored).toBe(`#${TODAY};1,7,1`);
  expect(push.unsubscribeWebTokenFromTopics.mock.calls.map(([, topics]) => topics)).toEqual([
    ['result_1_1_5'],
    ['result_sc_1_1_5_FT'],
  ]);
  expect(results.isMatchSubscribedForNotifications(TICKET, matches[0])).toBe(true);
});

it('keeps the topics of today if the clock of the device is a day ahead', async () => {
  const today = Date.now() - 86_400_000;
  TestBed.inject(PlatformClock).update(today);
  stored = `#${dayOf(today)};1,7,1`;
  await results.initMatchMap(EMPTY);
  expect(stored).toBe(`#${dayOf(today)};1,7,1`);
});
