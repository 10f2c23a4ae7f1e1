/*
 * Tests how a registration is credited to an affiliate, with a fake `PostAffTracker` on the page
 * and a fake HTTP backend. Most methods of the fake write their name and arguments to `calls`, so
 * a test can compare the exact order. Settings, tracker and service are new for each test.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { affiliateActionCode } from './affiliate-codes';
import { pageGlobals } from './page-elements';
import { PostafftrackerService } from './postafftracker-service';

const POSTBACK = 'https://ads.example/?u={uid}&o={order_id}';

describe('PostafftrackerService', () => {
  let affiliates: PostafftrackerService;
  let http: HttpTestingController;
  let calls: unknown[][];
  // Makes a method that records itself: `setData1('x')` adds `['setData1', 'x']`.
  const step =
    (name: string) =>
    (...values: unknown[]) =>
      calls.push([name, ...values]);
  const tracker = () => ({
    setAccountId: step('setAccountId'),
    // Fails in every test, so each set-up also shows that an unrecorded visit doesn't lose the
    // affiliate.
    track: () => {
      throw new Error('no visit');
    },
    createAction: (name: string) => {
      calls.push(['createAction', name]);
      return {
        setData1: step('setData1'),
        setCampaignID: step('setCampaignID'),
        setAffiliateID: step('setAffiliateID'),
      };
    },
    register: step('register'),
  });

  beforeEach(() => {
    calls = [];
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const settings = TestBed.inject(AppSettings);
    settings.properties = { postaffiliateproSrc: '/t.js', postaffiliateproAdvertiserPostback: POSTBACK };
    settings.icParams = { merchant_id: '12' };
    settings.parameterValueMap = {
      POST_AFFILIATE_PRO_ACTION_CODES_TOKEN: { value: 'Registration@REG1', level: 'ROOT' },
    };
    http = TestBed.inject(HttpTestingController);
    affiliates = TestBed.inject(PostafftrackerService);
    pageGlobals()['PostAffTracker'] = tracker();
  });
  afterEach(() => {
    vi.useRealTimers();
    delete pageGlobals()['PostAffTracker'];
  });

  // The id is cut at `#`, and 12 is the `merchant_id` from the set-up above. If the tracker is
  // disabled or the affiliate is null or empty, no id is stored.
  it.each([
    ['7f3a#campaign', true, undefined, 'PAP_12_7f3a'],
    ['7f3a', true, 'web', 'PAP_12_7f3a_web'],
    ['7f3a', false, undefined, null],
    [null, true, undefined, null],
    ['', true, undefined, null],
  ])('returns the registration id for the affiliate "%s" (enabled: %s)', (id, enabled, suffix, name) => {
    affiliates.setPostAffTracker(id, null, enabled, suffix);
    expect(affiliates.getNetreferId()).toBe(name);
  });

  it('tries again if the library is still loading', () => {
    vi.useFakeTimers();
    delete pageGlobals()['PostAffTracker'];
    const ready = vi.fn();
    affiliates.getAffiliateTrackerInitialized().subscribe(ready);
    affiliates.setPostAffTracker('a', null, true);
    // Half of the 2000 ms delay. The second call then finds the library and emits at once, and the
    // next 1000 ms bring the retry of the first call, which makes two.
    vi.advanceTimersByTime(1000);
    pageGlobals()['PostAffTracker'] = tracker();
    affiliates.setPostAffTracker('a', null, true);
    vi.advanceTimersByTime(1000);
    expect(ready).toHaveBeenCalledTimes(2);
  });

  it.each([
    ['responds', (request: ReturnType<HttpTestingController['expectOne']>) => request.flush('OK')],
    [
      'returns an error',
      (request: ReturnType<HttpTestingController['expectOne']>) =>
        request.flush('', { status: 500, statusText: 'broken' }),
    ],
    ['does not respond', () => vi.advanceTimersByTimeAsync(10000)],
  ])('credits the registration if the advertiser %s', async (_, answer) => {
    // Lets the case without a response reach the timeout of 10000 ms without a real wait.
    vi.useFakeTimers();
    vi.spyOn(console, 'warn').mockReturnValue();
    affiliates.setPostAffTracker('aff', 'camp', true);
    // Drops what the set-up recorded, so that only the registration is compared.
    calls = [];
    const sent = affiliates.sendPostAffTrackerRegistrationAction('user&1', 'aff', true);
    // The request already exists here, because the method runs without a pause up to its first
    // `await`. `&` has to arrive as `%26`, or it would start a new query parameter.
    await answer(http.expectOne('https://ads.example/?u=true&o=user%261'));
    await sent;
    expect(calls).toEqual([
      ['createAction', 'REG1'],
      ['setData1', 'user&1'],
      ['setCampaignID', 'camp'],
      ['setAffiliateID', 'aff'],
      ['register'],
    ]);
  });

  // Pairs are separated by `#`. A pair with a second `@` doesn't count, so the name of the action
  // serves as its code, as it does without any codes.
  it.each([
    ['Registration@REG1#Deposit@DEP1', 'DEP1'],
    ['Deposit@A@B', 'Deposit'],
    [null, 'Deposit'],
  ])('finds the code of an action in "%s"', (codes, code) => {
    expect(affiliateActionCode(codes, 'Deposit')).toBe(code);
  });
});
