import { TestBed } from '@angular/core/testing';
import { submit } from '@angular/forms/signals';
import { expect, it, vi } from 'vitest';
import { ANA, setUpSession } from '../../../../testing/session-fixture';
import { AuthService } from '../../../core/session/auth-service';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { SpinePayPage } from './spine-pay-page';

it('shows an error instead of the payment page if the user of the session is unknown', async () => {
  const ask = vi.fn().mockResolvedValue({});
  TestBed.configureTestingModule({ providers: [{ provide: UserDialogs, useValue: { ask } }] });
  TestBed.overrideComponent(SpinePayPage, { set: { template: '', imports: [] } });
  const { settings, userInfo } = setUpSession();
  settings.parameterValueMap = {};
  vi.spyOn(TestBed.inject(AuthService), 'isSameUser').mockResolvedValue(false);
  const open = vi.spyOn(window, 'open').mockReturnValue(window);
  userInfo.iUserInfoData.next(ANA);
  const page = TestBed.createComponent(SpinePayPage).componentInstance;
  const input = { amount: 100, termsAndConditions: true };
  page['typed'].set(input);
  await submit(page['form']);
  expect(open).not.toHaveBeenCalled();
  expect(ask).toHaveBeenCalledWith({ message: 'global.error' });
  expect(page['typed']()).toEqual(input);
});
