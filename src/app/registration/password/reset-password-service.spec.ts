import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { describeRequest, setUpSession } from '../../../testing/session-fixture';
import { ResetPasswordService } from './reset-password-service';

it.each([
  ['a browser', false, false, undefined, '&return=%2Fuser-login'],
  [
    'a browser with its own return address',
    false,
    false,
    'https://a.rs/?b=1&c',
    '&return=https%3A%2F%2Fa.rs%2F%3Fb%3D1%26c',
  ],
  ['the app', true, false, undefined, ''],
  ['the installed site', false, true, 'https://a.rs', ''],
])('requests the e-mail for a new password from %s', (_, isNative, isPWA, address, back) => {
  setUpSession();
  const reset = TestBed.inject(ResetPasswordService);
  expect(describeRequest(reset.forgottenPasswordRequest('a+b&c@d.rs', isNative, isPWA, address))).toBe(
    `POST /rasswordRecovery.html email=a%2Bb%26c%40d.rs${back}`,
  );
});
