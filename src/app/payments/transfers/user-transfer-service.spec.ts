import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS, describeRequest, setUpSession } from '../../../testing/session-fixture';
import { type UserInfoService } from '../../core/user/user-info-service';
import { UserTransferService } from './user-transfer-service';

let transfers: UserTransferService;
let users: UserInfoService;

beforeEach(async () => {
  vi.useFakeTimers();
  const { settings, userInfo } = setUpSession();
  settings.parameterValueMap = { VUDO_TRANSFER_CONFIRM_TIME: { value: 5, level: 'ROOT' } };
  users = userInfo;
  await users.saveIUserInfo(ANA);
  transfers = TestBed.inject(UserTransferService);
});

afterEach(() => {
  vi.useRealTimers();
  localStorage.clear();
});

it('requests a code, and redeems one', () => {
  expect(describeRequest(transfers.createTransferRequest(12.5))).toBe('GET /profile/transfer/12.5.json');
  expect(describeRequest(transfers.confirmTransferRequest('0 1', 'a+b'))).toBe(
    'POST /profile/transfer/confirm.html tan=0%201&captcha=a%2Bb',
  );
});

it('keeps each code for three minutes, and only for its user', async () => {
  transfers.setCode('1');
  vi.advanceTimersByTime(100_000);
  transfers.setCode('2');
  vi.advanceTimersByTime(179_999);
  expect(transfers.getCode()).toBe('2');
  vi.advanceTimersByTime(1);
  expect(transfers.getCode()).toBeNull();

  transfers.setCode('3');
  await users.saveIUserInfo(BORIS);
  expect(transfers.getCode()).toBeNull();
});

it('stores the codes of each user on the device until they expire', async () => {
  await transfers.setCodeWithStorage('1');
  vi.advanceTimersByTime(60_000);
  await transfers.setCodeWithStorage('2');
  await users.saveIUserInfo(BORIS);
  expect(await transfers.getCodeWithStorage()).toBeNull();
  await users.saveIUserInfo(ANA);
  expect(await transfers.getCodeWithStorage()).toBe('1');
  vi.advanceTimersByTime(240_000);
  expect(await transfers.getCodeWithStorage()).toBe('2');
  vi.advanceTimersByTime(60_000);
  expect(await transfers.getCodeWithStorage()).toBeNull();
  expect(localStorage.getItem('korvan/transferCode')).toBeNull();

  await users.clearIUserInfo();
  await expect(transfers.setCodeWithStorage('3')).rejects.toThrow('not logged in');
});
