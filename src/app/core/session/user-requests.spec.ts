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

it('gives the user what he has asked for', async () => {
  expect(await answer()).toBe('paid');
  expect(keepsUser).toHaveBeenCalledExactlyOnceWith(ANA.uuid);
  sent.mockReturnValue(throwError(() => new Error('down')));
  expect(await answer()).toBeNull();
});

it('sends nothing while nobody can say whose session it is, and says that there is no answer', async () => {
  keepsUser.mockResolvedValue(false);
  expect(await answer()).toBeNull();
  expect(sent).not.toHaveBeenCalled();
});

it('sends nothing for somebody who has not asked, and tells him no answer', async () => {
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
