import { describe, expect, it } from 'vitest';
import { readIntegrationQuery } from './integration-state';

describe('readIntegrationQuery', () => {
  it('converts the play mode and the platform to upper case', () => {
    const query = 'playMode=real&token=P1&languageCode=en&currency=EUR&platform=mob&version=2';
    expect(readIntegrationQuery(new URLSearchParams(query))).toEqual({
      playMode: 'REAL',
      token: 'P1',
      languageCode: 'en',
      currency: 'EUR',
      platform: 'MOB',
      version: '2',
    });
  });

  it.each([
    ['playMode=demo&languageCode=en&platform=DESK&version=2', 'playMode not valid: DEMO'],
    ['playMode=fun&platform=DESK&version=2', 'languageCode not valid: null'],
    ['playMode=fun&languageCode=en&platform=tv&version=2', 'platform not valid: TV'],
    ['playMode=fun&languageCode=en&platform=desk', 'version not valid: null'],
    ['playMode=real&platform=tv', 'token is empty for REAL mode'],
  ])('reads "%s" and reports the last of its errors', (query, message) => {
    const taken = readIntegrationQuery(new URLSearchParams(query));
    expect(taken.error).toEqual({ name: 'Integration Error', message });
    expect(taken.playMode).toBe(new URLSearchParams(query).get('playMode')!.toUpperCase());
  });

  it('returns an empty object without a play mode', () => {
    expect(readIntegrationQuery(new URLSearchParams('token=P1&version=2'))).toEqual({});
  });
});
