import { HttpErrorResponse } from '@angular/common/http';
import { signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, NEVER, type Observable, defer, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../testing/session-fixture';
import { UserService } from '../../../account/user/user-service';
import { AuthService } from '../../../core/session/auth-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { BalanceService } from '../../../core/user/balance-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { PokerService } from '../poker-service';
import { PokerTransfer } from './poker-transfer';

const ask = vi.fn();
const isSameUser = vi.fn();
const moves = { moveToPoker: vi.fn(), moveFromPoker: vi.fn() };
const getUserAccountInfo = vi.fn(() => of({ balance: kept.online }));
const balance = new BehaviorSubject(null);
/** The balances that the platform returns. */
let kept: { online: number | null; poker: number; status: string };
let fixture: ComponentFixture<PokerTransfer>;
let popup: HTMLElement;

const settled = (time = 0) => vi.advanceTimersByTimeAsync(time);
const field = () => popup.querySelector('input')!;
const click = (selector: string) => popup.querySelector<HTMLButtonElement>(selector)!.click();
async function type(value: string): Promise<void> {
  field().value = value;
  field().dispatchEvent(new Event('input'));
  await settled();
}
async function open(steps: string | null = null): Promise<void> {
  TestBed.inject(AppSettings).parameterValueMap = {
    VUDO_INCREASE_DEPOSIT_PAYIN: { value: steps, level: 'ROOT' },
  } as never;
  fixture = TestBed.createComponent(PokerTransfer);
  fixture.autoDetectChanges();
  popup = fixture.nativeElement;
  await settled();
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  kept = { online: 1000, poker: 200, status: 'OK' };
  ask.mockResolvedValue({});
  isSameUser.mockResolvedValue(true);
  const getPokerBalance = () => of({ pinPokerBalance: { status: kept.status, balance: kept.poker } });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthService, useValue: { isSameUser } },
      { provide: BalanceService, useValue: { getInternetBalanceSubject: () => balance } },
      { provide: PokerService, useValue: { ...moves, getPokerBalance, isTransferring: signal(false) } },
      { provide: UserDialogs, useValue: { ask } },
      { provide: UserService, useValue: { getUserAccountInfo } },
    ],
  });
  TestBed.inject(UserInfoService).iUserInfoData.next(ANA);
});

afterEach(() => vi.useRealTimers());

const failure = (status: number) => throwError(() => new HttpErrorResponse({ status }));

/** The balances don't tell whether the transfer succeeded: another tab may have moved the same amount. */
const balancesAre = (online: string, poker: string) =>
  `withdrawal.no_answer<br>pinPoker.online_bill: ${online}<br>pinPoker.poker_bill: ${poker}`;

it.each<[string, Observable<unknown>, Partial<typeof kept>, string]>([
  ['accepted', of({ VudoResponse: { message: 'Moved' } }), { online: 900, poker: 300 }, 'Moved'],
  ['refused', of({ VudoResponse: { vudoResponseStatus: 'ERROR', message: 'No' } }), {}, 'No'],
  ['rejected with an error status', failure(403), {}, 'global.error'],
  ['the response is lost', failure(0), { online: 900, poker: 300 }, balancesAre('900.00', '300.00')],
  ['the request is lost', failure(0), {}, balancesAre('1,000.00', '200.00')],
  [
    'the response and the balances are lost',
    failure(502),
    { online: null, status: 'ERROR' },
    'withdrawal.no_answer',
  ],
  ['an empty response', failure(204), {}, balancesAre('1,000.00', '200.00')],
  ['a response without a message', of({ VudoResponse: {} }), {}, balancesAre('1,000.00', '200.00')],
  ['no response', NEVER, {}, balancesAre('1,000.00', '200.00')],
])('sends a transfer once and shows its outcome: %s', async (_, answer, change, message) => {
  await open('100');
  const sent = vi.fn(() => {
    Object.assign(kept, change);
    return answer;
  });
  moves.moveToPoker.mockReturnValue(defer(sent));
  for (let time = 0; time < 2; time++) click('[type=submit]');
  await settled(32_000);
  expect(sent).toHaveBeenCalledOnce();
  expect(moves.moveToPoker).toHaveBeenCalledExactlyOnceWith(100);
  expect(ask.mock.calls).toEqual([[{ header: 'global_transfer', message }]]);
  expect(getUserAccountInfo).toHaveBeenCalledTimes(2);
  expect(popup.querySelector<HTMLButtonElement>('[type=submit]')!.disabled).toBe(false);
  expect([field().value, popup.querySelector('.fault')]).toEqual(['100', null]);
});

it.each<[string, Partial<typeof kept>, 'to' | 'from', string]>([
  ['', {}, 'to', 'profile_transfer.enter_amount'],
  ['0', {}, 'to', 'profile_transfer.enter_amount'],
  ['1000.01', {}, 'to', 'poker_error.insufficient_funds'],
  ['10', { online: null }, 'to', 'poker_error.insufficient_funds'],
  ['200.01', {}, 'from', 'poker_error.insufficient_funds'],
  ['10', { status: 'PNR' }, 'from', 'poker_error.insufficient_funds'],
])('does not send "%s" with the balances %j, %s poker', async (amount, change, direction, fault) => {
  Object.assign(kept, change);
  await open();
  if (direction === 'from') click('.icon-swap');
  await type(amount);
  click('[type=submit]');
  await settled();
  expect(popup.querySelector('.fault')?.textContent).toBe(fault);
  expect([moves.moveToPoker, moves.moveFromPoker].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

it("sends nothing for another user, and does not show them the outcome of the previous user's transfer", async () => {
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  const sent = vi.fn(() => NEVER);
  moves.moveToPoker.mockReturnValue(defer(sent));
  await open('100');
  isSameUser.mockImplementationOnce(async () => {
    users.next(BORIS);
    return false;
  });
  click('[type=submit]');
  await settled();
  expect(sent).not.toHaveBeenCalled();

  click('[type=submit]');
  await settled();
  users.next(ANA);
  await settled(32_000);
  expect(sent).toHaveBeenCalledOnce();
  expect(ask).not.toHaveBeenCalled();
});

it('sends no other transfer while one from a closed dialog is running', async () => {
  await open('100');
  moves.moveToPoker.mockReturnValue(NEVER);
  click('[type=submit]');
  await settled();
  fixture.destroy();
  await open('100');
  click('[type=submit]');
  await settled(32_000);
  expect(moves.moveToPoker).toHaveBeenCalledOnce();
  click('[type=submit]');
  await settled();
  expect(moves.moveToPoker).toHaveBeenCalledTimes(2);
});

it('sends the values from the moment of the tap, not those entered during the session check', async () => {
  await open('100');
  let found = (_: boolean) => {};
  isSameUser.mockReturnValueOnce(new Promise((resolve) => (found = resolve)));
  moves.moveToPoker.mockReturnValue(NEVER);
  click('[type=submit]');
  await settled();
  await type('5000');
  click('.icon-swap');
  found(true);
  await settled();
  expect(moves.moveToPoker).toHaveBeenCalledExactlyOnceWith(100);
  expect(moves.moveFromPoker).not.toHaveBeenCalled();
});
