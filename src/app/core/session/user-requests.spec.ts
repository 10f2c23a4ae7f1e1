import { TestBed } from '@angular/core/testing';
import { type Observable, defer, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../testing/session-fixture';
import { UserInfoService } from '../user/user-info-service';
import { AuthService } from './auth-service';
import { UserRequests } from './user-requests';

const keepsUser = vi.fn<AuthService['keepsUser']>();
const sent = vi.fn<() => Observable<string>>();
const users = () => TestBed.inject(UserInfoService).iUserInfoData;
const answer = () => TestBed.inject(UserRequests).answerFor(defer(sent));

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  keepsUser.mockResolvedValue(true);
  sent.mockReturnValue(of('paid'));
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { keepsUser } }] });
  users().next(ANA);
});

it('returns the response to the user who sent the request', async () => {
  expect(await answer()).toBe('paid');
  expect(keepsUser).toHaveBeenCalledExactlyOnceWith(ANA.uuid);
  sent.mockReturnValue(throwError(() => new Error('down')));
  expect(await answer()).toBeNull();
});

it('sends nothing and returns null if the user of the session cannot be confirmed', async () => {
  keepsUser.mockResolvedValue(false);
  expect(await answer()).toBeNull();
  expect(sent).not.toHaveBeenCalled();
});

it('returns undefined after a change of user, and sends nothing if the user changes before the request', async () => {
  sent.mockImplementation(() => (users().next(BORIS), of('paid')));
  expect(await answer()).toBeUndefined();
  expect(sent).toHaveBeenCalledOnce();

  for (const former of [ANA, null]) {
    users().next(former);
    keepsUser.mockImplementationOnce(async () => (users().next(BORIS), !former));
    expect(await answer()).toBeUndefined();
  }
  expect(sent).toHaveBeenCalledOnce();
});
