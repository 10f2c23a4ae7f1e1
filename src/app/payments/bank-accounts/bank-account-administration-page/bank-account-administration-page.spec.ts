import type { TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../../testing/session-fixture';
import { AuthService } from '../../../core/session/auth-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { BankAccountAdministrationPage } from './bank-account-administration-page';

function openPage() {
  const ask = vi.fn().mockResolvedValue({});
  TestBed.configureTestingModule({ providers: [{ provide: UserDialogs, useValue: { ask } }] });
  TestBed.overrideComponent(BankAccountAdministrationPage, { set: { template: '', imports: [] } });
  const { platform, userInfo } = setUpSession();
  vi.spyOn(TestBed.inject(AuthService), 'isSameUser').mockResolvedValue(true);
  const user = userInfo.iUserInfoData;
  user.next(ANA);
  const page = TestBed.createComponent(BankAccountAdministrationPage).componentInstance;
  page['typed'].set({ bankAccount: '160173', document: { blob: new Blob(['%PDF']), type: 'pdf' } });
  return { ask, page, platform, user, submission: submit(page['form']) };
}

const isUpload = ({ url }: { readonly url: string }) => url.includes('uploadVerificationDocument');

it('does not add the account for another user who logs in while the document is read', async () => {
  const { platform, user, submission } = openPage();
  user.next(BORIS);
  expect(await submission).toBe(true);
  platform.expectNone(isUpload);
});

it('shows neither an error nor the accounts to another user who logs in after the response is lost', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { ask, page, platform, user, submission } = openPage();
  const upload = await vi.waitFor(() => platform.expectOne(isUpload));
  upload.error(new ProgressEvent('error'));
  // The page has loaded the accounts at its start, and loads them again to check whether the new one was added.
  const lists: TestRequest[] = [];
  await vi.waitFor(() => {
    lists.push(...platform.match(({ url }) => url.includes('bankAccounts')));
    expect(lists).toHaveLength(2);
  });
  user.next(BORIS);
  lists[1]!.flush({ data: [{ bankAccount: '170000' }] });
  await submission;
  expect(ask).not.toHaveBeenCalled();
  expect(page['accounts'].value()).toBeUndefined();
});
