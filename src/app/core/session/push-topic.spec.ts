/*
 * Checks which subscribe and unsubscribe requests a device emits as sessions start, end and change
 * user. Each test seeds local storage and only then builds the session, because the topic is read
 * once, when the service is constructed. Requests are collected through a subscription that stays
 * open, so an array obtained early keeps filling.
 */
import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../../testing/session-fixture';
import type { UserInfoService } from '../user/user-info-service';
import { PushTopic } from './push-topic';
import { CurrentSession } from './current-session';

describe('PushTopic', () => {
  let userInfo: UserInfoService;

  /** Simulates a start of the application on a device that was last subscribed to this topic. */
  const start = async (followed: string | null) => {
    localStorage.setItem('korvan/push-topic', JSON.stringify(followed));
    ({ userInfo } = setUpSession());
    TestBed.inject(PushTopic);
    await settled();
  };
  const received = () => {
    const requests: string[] = [];
    TestBed.inject(PushTopic)
      .getRequests()
      .subscribe(({ type, topic }) => requests.push(`${type} ${topic}`));
    return requests;
  };

  it('unsubscribes from the topic of a session that ends on startup, as soon as there is a listener', async () => {
    await start('user_u-ana');
    await TestBed.inject(CurrentSession).end();
    expect(received()).toEqual(['UNSUBSCRIBE user_u-ana']);
    // A second listener gets nothing, since the first has already drained the buffer.
    expect(received()).toEqual([]);
    expect(localStorage.getItem('korvan/push-topic')).toBe('null');
  });

  it.each([
    [null, ['SUBSCRIBE user_u-boris']],
    ['user_u-ana', ['UNSUBSCRIBE user_u-ana', 'SUBSCRIBE user_u-boris']],
    ['user_u-boris', []],
  ])("replaces the topic %s with the current user's", async (followed, requests) => {
    await start(followed);
    // With no topic stored, `unsubscribe` returns early and only SUBSCRIBE is emitted. With
    // Boris's own topic stored, nothing is.
    await userInfo.saveIUserInfo(BORIS);
    expect(received()).toEqual(requests);
  });

  it('keeps the topic when the user record changes, and subscribes again when the user returns', async () => {
    await start('user_u-ana');
    const requests = received();
    await userInfo.saveIUserInfo({ ...ANA, nickname: 'new' });
    expect(requests).toEqual([]);
    // Ending the session clears the topic, so Ana's return counts as a new subscription.
    await TestBed.inject(CurrentSession).end({ mayReturn: true });
    await userInfo.saveIUserInfo(ANA);
    expect(requests).toEqual(['UNSUBSCRIBE user_u-ana', 'SUBSCRIBE user_u-ana']);
  });
});
