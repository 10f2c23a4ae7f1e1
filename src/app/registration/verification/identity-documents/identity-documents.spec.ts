/*
 * Takes the upload card through one cycle: choose a file, wait for the button to be enabled, click
 * it and wait until it is no longer busy. The cases differ in what the mocked `isSameUser` answers
 * and in who is logged in by then. Each row ends with the expected number of requests, the alert
 * texts and whether the files are kept.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { defer, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../../../testing/session-fixture';
import { UserService } from '../../../account/user/user-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { AuthService } from '../../../core/session/auth-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentityDocuments } from './identity-documents';

it.each([
  ['sends a document and shows the response', true, ANA, 1, ['Sent'], false],
  ['shows an error if the user cannot be confirmed', false, ANA, 0, ['profile.payment_error_init'], true],
  ['sends and shows nothing if another user has logged in', false, BORIS, 0, [], false],
])('%s', async (_, isSameUser, user, requests, messages, isKept) => {
  const alert = vi.fn();
  // `defer` calls this on subscription, so the mock counts the requests that are started, not the
  // observables that are built.
  const upload = vi.fn(() => of({ vudoResponseStatus: 'OK', message: 'Sent' }));
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: OverlayService, useValue: { alert } },
      { provide: UserService, useValue: { uploadVerificationDocument: () => defer(upload) } },
    ],
  });
  const users = TestBed.inject(UserInfoService).iUserInfoData;
  users.next(ANA);
  vi.spyOn(TestBed.inject(AuthService), 'isSameUser').mockImplementation(async () => {
    users.next(user);
    return isSameUser;
  });
  const card = TestBed.createComponent(IdentityDocuments);
  await card.whenStable();
  const element: HTMLElement = card.nativeElement;
  const field = element.querySelector('input')!;
  // A script can't assign an array to `files`, so an own property hides the accessor of the input.
  Object.defineProperty(field, 'files', { value: [new File(['%PDF'], 'id.pdf')] });
  field.dispatchEvent(new Event('change'));
  const button = element.querySelector<HTMLButtonElement>('qz-send-button button')!;
  const waitForButton = (name: string, value: unknown) =>
    vi.waitFor(async () => {
      await card.whenStable();
      expect(button).toHaveProperty(name, value);
    });
  await waitForButton('disabled', false);
  button.click();
  await waitForButton('ariaBusy', 'false');
  expect(upload).toHaveBeenCalledTimes(requests);
  expect(alert.mock.calls.map(([{ message }]) => message)).toEqual(messages);
  // Kept files leave the button enabled. Without a file `isReady` is false, which disables it.
  await waitForButton('disabled', !isKept);
});
