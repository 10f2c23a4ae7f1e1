/*
 * Checks that a request is sent, and its response handed over, only while the user it was started
 * for is still current. Most tests change the user or token at one of two moments: inside
 * `isSameUser`, before sending, or inside `sent`, while the request is under way.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, defer, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { UserInfoService } from '../user/user-info-service';
import { AuthService } from './auth-service';
import { AuthStateService } from './auth-state-service';
import { UserRequests } from './user-requests';

const isSameUser = vi.fn<AuthService['isSameUser']>();
const sent = vi.fn<() => Observable<string>>();
const users = () => TestBed.inject(UserInfoService).iUserInfoData;
/**
 * `defer` calls `sent` only on subscription, so its call count tells how many requests really went
 * out.
 */
const send = () => TestBed.inject(UserRequests).responseFor(defer(sent));

beforeEach(() => {
  // This clears the recorded calls but not the implementations, so the defaults are set again
  // below. Otherwise one test's switch to Boris would leak into the next.
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  isSameUser.mockResolvedValue(true);
  sent.mockReturnValue(of('paid'));
  TestBed.configureTestingModule({
    providers: [{ provide: AuthService, useValue: { isSameUser } }],
  });
  users().next(ANA);
});

it('returns the response to the user who sent the request', async () => {
  expect(await send()).toBe('paid');
  expect(isSameUser).toHaveBeenCalledExactlyOnceWith(ANA.uuid);
  sent.mockReturnValue(throwError(() => new Error('down')));
  expect(await send()).toBeNull();
});

it('sends nothing and returns null if the user of the session cannot be confirmed', async () => {
  isSameUser.mockResolvedValue(false);
  expect(await send()).toBeNull();
  expect(sent).not.toHaveBeenCalled();
});

it('returns undefined after a change of user, and sends nothing if the user changes before the request', async () => {
  sent.mockImplementation(() => {
    users().next(BORIS);
    return of('paid');
  });
  expect(await send()).toBeUndefined();
  expect(sent).toHaveBeenCalledOnce();

  for (const previousUser of [ANA, null]) {
    users().next(previousUser);
    isSameUser.mockImplementationOnce(async () => {
      users().next(BORIS);
      // For Ana the session is not confirmed, yet the result is undefined and not null, since the
      // change of user takes precedence. For null it is confirmed, and only the check of the shown
      // user stops the request.
      return !previousUser;
    });
    expect(await send()).toBeUndefined();
  }
  expect(sent).toHaveBeenCalledOnce();
});

describe('if the record of the user is missing', () => {
  let authState: AuthStateService;

  beforeEach(() => {
    authState = TestBed.inject(AuthStateService);
    authState.setToken('a', null, null, null);
    users().next(null);
    // Created now so that it records the replacement count before a test changes it. Created by
    // `send` after the spy below, it would record 1 itself and notice no replacement.
    TestBed.inject(UserRequests);
  });

  it('returns the response, even if the record loads or the session is renewed in the meantime', async () => {
    isSameUser.mockImplementationOnce(async () => {
      users().next(ANA);
      return true;
    });
    expect(await send()).toBe('paid');

    users().next(null);
    sent.mockImplementation(() => {
      users().next(ANA);
      return of('paid');
    });
    expect(await send()).toBe('paid');

    users().next(null);
    sent.mockImplementation(() => {
      authState.setToken('renewed', null, null, null);
      return of('paid');
    });
    expect(await send()).toBe('paid');
  });

  it('sends nothing if another user has logged in in another tab before', async () => {
    vi.spyOn(authState, 'getReplacementCount').mockReturnValue(1);
    expect(await send()).toBeUndefined();
    expect(sent).not.toHaveBeenCalled();
  });

  it('sends nothing if another user logs in in this tab before the request', async () => {
    // Not awaited yet: `responseFor` has already captured token "a" and the missing user, and the
    // login below happens while `isSameUser` is pending.
    const response = send();
    authState.setToken('b', null, null, null);
    users().next(BORIS);
    expect(await response).toBeUndefined();
    expect(sent).not.toHaveBeenCalled();
  });
});
