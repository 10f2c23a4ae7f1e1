import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../../testing/session-fixture';
import { UserLimitsService } from './user-limits-service';

const limit = (value: number) => ({ value, changedValue: null, startingFrom: null });

it('merges responses, ignores one that is older than the last change, and clears the limits when the user changes', async () => {
  const { platform, userInfo } = setUpSession();
  await userInfo.saveIUserInfo(ANA);
  const service = TestBed.inject(UserLimitsService);
  const answer = (path: 'limits' | 'changeLimit', deposite: object) =>
    platform
      .expectOne(({ url }) => url.endsWith(`/${path}.json`))
      .flush({ ccy: 'RSD', limits: { deposite }, message: 'Saved' });
  service.getLimits().subscribe();
  answer('limits', { DAY: limit(0), WEEK: limit(900) });
  service.saveLimits('DAY', 'deposite', 500).subscribe();
  answer('changeLimit', { DAY: limit(500) });
  expect(service.limits().deposite).toEqual({ DAY: limit(500), WEEK: limit(900) });

  service.getLimits().subscribe();
  service.saveLimits('DAY', 'deposite', 400).subscribe();
  answer('changeLimit', { DAY: limit(400) });
  answer('limits', { DAY: limit(500) });
  expect(service.limits().deposite?.DAY).toEqual(limit(400));

  service.getLimits().subscribe();
  const late = platform.expectOne(({ url }) => url.includes('limits'));
  await userInfo.saveIUserInfo(BORIS);
  expect([late.cancelled, service.limits()]).toEqual([true, {}]);
});
