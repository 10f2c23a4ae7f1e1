import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../../testing/session-fixture';
import { AuthService } from '../../../core/session/auth-service';
import { BankAccountAdministrationPage } from './bank-account-administration-page';

it('does not add the account for another user who logs in while the document is read', async () => {
  TestBed.overrideComponent(BankAccountAdministrationPage, { set: { template: '', imports: [] } });
  const { platform, userInfo } = setUpSession();
  vi.spyOn(TestBed.inject(AuthService), 'isSameUser').mockResolvedValue(true);
  userInfo.iUserInfoData.next(ANA);
  const page = TestBed.createComponent(BankAccountAdministrationPage).componentInstance;
  page['typed'].set({ bankAccount: '160173', document: { blob: new Blob(['%PDF']), type: 'pdf' } });
  const submission = submit(page['form']);
  userInfo.iUserInfoData.next(BORIS);
  expect(await submission).toBe(true);
  platform.expectNone(({ url }) => url.includes('uploadVerificationDocument'));
});
