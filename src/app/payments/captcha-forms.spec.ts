import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { ActivatedRoute } from '@angular/router';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../testing/session-fixture';
import { FrameModal } from '../core/device/frame-modal';
import { AuthService } from '../core/session/auth-service';
import { UserDialogs } from '../shared-ui/user-dialogs';
import { Captcha } from '../third-party/captcha/captcha';
import { CaptchaService } from '../third-party/captcha-service';
import { UserTransferPage } from './transfers/user-transfer-page/user-transfer-page';
import { VoucherForm } from './vouchers/voucher-form/voucher-form';
import { VOUCHERS } from './vouchers/vouchers';

function redeemVoucher() {
  const form = TestBed.createComponent(VoucherForm).componentInstance;
  form['typed'].set({ code: '12345678901234', pin: '', hasAgreed: false });
  return submit(form['form']);
}

function redeemTransfer() {
  const page = TestBed.createComponent(UserTransferPage).componentInstance;
  page['redeemValues'].set({ tan: '123-456' });
  return submit(page['redeemForm']);
}

it.each([
  ['voucher', redeemVoucher],
  ['transfer', redeemTransfer],
])('redeems no %s for another user who logs in during the captcha', async (_kind, redeem) => {
  const token = new Subject<string>();
  const ask = vi.fn().mockResolvedValue({});
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { data: { voucher: VOUCHERS.kliker } } } },
      { provide: CaptchaService, useValue: { execute: () => token } },
      { provide: FrameModal, useValue: {} },
      { provide: UserDialogs, useValue: { ask } },
    ],
  });
  for (const component of [VoucherForm, UserTransferPage])
    TestBed.overrideComponent(component, { set: { template: '<qz-captcha />', imports: [Captcha] } });
  const { settings, platform, userInfo } = setUpSession();
  settings.icParams = { useV3Recaptcha: 'true' };
  settings.parameterValueMap = {};
  vi.spyOn(TestBed.inject(AuthService), 'isSameUser').mockResolvedValue(true);
  userInfo.iUserInfoData.next(ANA);
  const submission = redeem();
  await settled();
  userInfo.iUserInfoData.next(BORIS);
  token.next('token');
  token.complete();
  await settled();
  expect(platform.match(() => true).map(({ request }) => request.url)).toEqual([]);
  await submission;
  expect(ask).not.toHaveBeenCalled();
});
