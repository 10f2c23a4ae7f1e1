import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { UserInfoService } from '../../core/user/user-info-service';
import { getSelfExcludeOptionsFromToken, unitOf } from './exclusion-options';
import { UserAccountPauseService } from './user-account-pause-service';

const LATER = Date.now() + 60_000;

it.each([
  [null, false],
  [{ selfExcluded: false, selfExcludedUntil: LATER }, false],
  [{ selfExcluded: true, selfExcludedUntil: Date.now() - 1 }, false],
  [{ selfExcluded: true, selfExcludedUntil: LATER }, 'self.exclude.success_msg_period'],
  [{ selfExcluded: true, selfExcludedUntil: null }, 'self_exclude.success_msg_permanently'],
  [{ selfExcluded: true }, 'self_exclude.success_msg_permanently'],
])('returns whether the account is paused, for the user %j: %s', async (user, message) => {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: UserInfoService, useValue: { getIUserInfo: () => Promise.resolve(user) } },
    ],
  });
  const state = await TestBed.inject(UserAccountPauseService).isAccountPaused();
  expect(state).toEqual({ isPaused: !!message, message: message || null });
});

it('parses the valid self-exclusion periods and finds the text key of their units', () => {
  const options = getSelfExcludeOptionsFromToken('1_m#3_m#6_m#12_m##7_d#1_d#m_3#5#2_m_1#2_x');
  expect(options.map((option) => `${option.period} ${unitOf(option)}`)).toEqual([
    '1 date.month',
    '3 date.few_months',
    '6 date.months',
    '12 date.months',
    '7 date.days',
    '1 date.day',
  ]);
  expect(getSelfExcludeOptionsFromToken(null)).toEqual([]);
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: UserInfoService, useValue: {} }],
  });
  expect(TestBed.inject(UserAccountPauseService).formatPeriod(options[5]!)).toBe('date.day-hours');
});
