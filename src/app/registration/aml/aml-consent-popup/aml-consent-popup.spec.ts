import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, NEVER, Subject, defer, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANA } from '../../../../testing/session-fixture';
import { Modals } from '../../../core/overlays/modals';
import { WebsocketService } from '../../../core/push/websocket-service';
import { AuthService } from '../../../core/session/auth-service';
import { UserInfoService } from '../../../core/user/user-info-service';
import { AmlService } from '../aml-service';
import { AmlConsentPopup } from './aml-consent-popup';

const TEMPLATE = { userConsentId: 5, consentTemplateId: 7, questions: 'A#B', optionOther: false };

let popup: ComponentFixture<AmlConsentPopup>;
const connected = new Subject<void>();
const blocked = new Subject<boolean>();
const result = vi.fn();
const isSameUser = vi.fn();
const userInfo = {
  iUserInfoData: new BehaviorSubject(ANA),
  getAmlBlockedChangeSubject: () => blocked,
  pollIUserInfo: vi.fn(),
  saveIUserInfo: vi.fn(),
};
const aml = {
  getUserConsentWithTemplate: vi.fn(),
  sendUpdateConsent: vi.fn(),
  closeAMLPopup: vi.fn(async () => undefined),
};

beforeEach(() => {
  vi.clearAllMocks();
  isSameUser.mockResolvedValue(true);
  aml.getUserConsentWithTemplate.mockReturnValue(of({ data: TEMPLATE }));
  const create = async ({ componentProps }: { componentProps: { message: string } }) => ({
    present: async () => void result(componentProps.message),
  });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AmlService, useValue: aml },
      { provide: Modals, useValue: { create } },
      { provide: UserInfoService, useValue: userInfo },
      { provide: AuthService, useValue: { isSameUser } },
      { provide: WebsocketService, useValue: { getNotificationHistory: () => connected } },
    ],
  });
});

async function open(): Promise<HTMLElement> {
  popup = TestBed.createComponent(AmlConsentPopup);
  await popup.whenStable();
  return popup.nativeElement;
}

async function click(name: string): Promise<void> {
  const targets = [...popup.nativeElement.querySelectorAll('label, button')] as HTMLElement[];
  targets.find(({ textContent }) => textContent.trim() === name)!.click();
  await popup.whenStable();
}

it.each([
  ['platform refuses it', of({ vudoResponseStatus: 'ERROR' }), ['profile_transfer.err_mess']],
  ['request fails', throwError(() => new Error('offline')), []],
])('can be sent again if the %s', async (_what, answer, messages) => {
  await open();
  aml.sendUpdateConsent.mockReturnValue(answer);
  await click('B');
  await click('global.send');
  expect(result.mock.calls.flat()).toEqual(messages);
  await click('global.send');
  expect(aml.sendUpdateConsent.mock.calls).toEqual([
    [5, 'B', 7],
    [5, 'B', 7],
  ]);
  expect(aml.closeAMLPopup).not.toHaveBeenCalled();
});

it('does not send the answer in the session of another user', async () => {
  await open();
  const send = vi.fn(() => of({ vudoResponseStatus: 'OK' }));
  aml.sendUpdateConsent.mockReturnValue(defer(send));
  isSameUser.mockResolvedValue(false);
  await click('A');
  await click('global.send');
  expect(send).not.toHaveBeenCalled();
});

it('keeps the cursor position when it removes invalid characters', async () => {
  aml.getUserConsentWithTemplate.mockReturnValue(of({ data: { ...TEMPLATE, optionOther: true } }));
  const element = await open();
  await click('global.other');
  const field = element.querySelector<HTMLInputElement>('input[type=text]')!;
  field.value = 'Old5 house';
  field.setSelectionRange(4, 4);
  field.dispatchEvent(new Event('input'));
  await popup.whenStable();
  expect([field.value, field.selectionStart]).toEqual(['Old house', 3]);
});

it('waits for the end of the block, and checks for it after a reconnect of the push channel', async () => {
  await open();
  aml.sendUpdateConsent.mockReturnValue(of({ vudoResponseStatus: 'OK' }));
  connected.next();
  expect(userInfo.pollIUserInfo).not.toHaveBeenCalled();
  await click('A');
  await click('global.send');
  userInfo.pollIUserInfo
    .mockReturnValueOnce(of({ amlBlocked: true }))
    .mockReturnValue(of({ amlBlocked: false }));
  connected.next();
  await popup.whenStable();
  expect(aml.closeAMLPopup).not.toHaveBeenCalled();
  connected.next();
  await vi.waitFor(() => expect(result).toHaveBeenCalledExactlyOnceWith('aml.successMessage'));
  blocked.next(false);
  expect(aml.closeAMLPopup).toHaveBeenCalledTimes(1);
});

it('shows an error if the questions fail to load, and can load them again', async () => {
  aml.getUserConsentWithTemplate.mockReturnValueOnce(throwError(() => new Error('down')));
  const element = await open();
  expect(element.querySelector('qz-empty-state')).not.toBeNull();
  expect(element.querySelector('input')).toBeNull();
  await click('global.try_again');
  expect(element.querySelectorAll('input')).toHaveLength(2);
});

it('does not report success while the user is still blocked', async () => {
  aml.getUserConsentWithTemplate.mockReturnValue(NEVER);
  await open();
  blocked.next(true);
  expect(result).not.toHaveBeenCalled();
});
