import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import type { UserInfoService } from '../user/user-info-service';
import { PushTopic } from './push-topic';
import { CurrentSession } from './current-session';

describe('the push topic', () => {
  let userInfo: UserInfoService;

  /** As at a start of the application on a device that followed this topic when it was last used. */
  const start = async (followed: string | null) => {
    localStorage.setItem('korvan/push-topic', JSON.stringify(followed));
    ({ userInfo } = setUpSession());
    TestBed.inject(PushTopic);
    await settled();
  };
  const heard = () => {
    const requests: string[] = [];
    TestBed.inject(PushTopic)
      .getRequests()
      .subscribe(({ type, topic }) => requests.push(`${type} ${topic}`));
    return requests;
  };

  it('of a user whose session is over at the start is left as soon as somebody can do it', async () => {
    await start('user_u-ana');
    await TestBed.inject(CurrentSession).end();
    expect(heard()).toEqual(['UNSUBSCRIBE user_u-ana']);
    expect(heard()).toEqual([]);
    expect(localStorage.getItem('korvan/push-topic')).toBe('null');
  });

  it.each([
    [null, ['SUBSCRIBE user_u-boris']],
    ['user_u-ana', ['UNSUBSCRIBE user_u-ana', 'SUBSCRIBE user_u-boris']],
    ['user_u-boris', []],
  ])('%s gives way to that of the user who is here', async (followed, requests) => {
    await start(followed);
    await userInfo.saveIUserInfo(BORIS);
    expect(heard()).toEqual(requests);
  });

  it('stays the same while a record changes, and comes back with its user', async () => {
    await start('user_u-ana');
    const requests = heard();
    await userInfo.saveIUserInfo({ ...ANA, nickname: 'new' });
    expect(requests).toEqual([]);
    await TestBed.inject(CurrentSession).end({ mayReturn: true });
    await userInfo.saveIUserInfo(ANA);
    expect(requests).toEqual(['UNSUBSCRIBE user_u-ana', 'SUBSCRIBE user_u-ana']);
  });
});
