/*
 * Checks which combinations of statuses count as a completed verification. A status that is
 * missing or null doesn't stand in the way, but any registration status does, even 0. Without a
 * user the result is `undefined` rather than `false`.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER } from 'rxjs';
import { expect, it } from 'vitest';
import { LoginService } from '../../core/session/login-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { BlinkingService } from './blinking-service';

it.each([
  [{}, true],
  [{ documentStatus: 1, identificationStatus: 2, registrationStatus: null }, true],
  [{ documentStatus: 0 }, false],
  [{ identificationStatus: 4 }, false],
  [{ identificationStatus: 3 }, false],
  [{ registrationStatus: 0 }, false],
  [null, undefined],
])('a user with %j has completed the verification: %s', async (user, isFinished) => {
  // The service subscribes to the login events in its constructor, so the mock must offer an
  // observable. `NEVER` keeps that subscription silent.
  TestBed.configureTestingModule({
    providers: [
      { provide: LoginService, useValue: { authProcessFinishedObservable: () => NEVER } },
      { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
    ],
  });
  expect(await TestBed.inject(BlinkingService).isBlinkingFinished()).toBe(isFinished);
});
