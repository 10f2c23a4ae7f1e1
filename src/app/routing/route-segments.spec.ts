import { describe, expect, it } from 'vitest';
import { routeSegments } from './route-segments';

describe('routeSegments', () => {
  it.each([
    ['sr', 136],
    ['sr_ME', 136],
    ['ba', 136],
    ['en', 136],
    ['mk', 131],
  ])('has URL segments for "%s"', (language, count) => {
    const segments = routeSegments(language, 'korme')!;
    expect(segments.size).toBe(count);
    expect([...segments.values()].filter((segment) => !/^[a-z\d-]+$/.test(segment))).toEqual([]);
  });

  it.each([
    ['sr', 'korme', 'special', 'special'],
    ['sr', 'korrs', 'special', 'specijal'],
    ['mk', 'kormk', 'bank-payout', 'isplata'],
    ['mk', 'kormk', 'user-bank', 'banka-isplata'],
    ['en', 'korrs', 'bank-payin', 'bank-payin'],
    ['en', 'selvarin', 'lobby-live', 'live-games'],
    ['sr', 'dravonRS', 'lobby-virtual', 'brojevi-i-virtuali'],
    ['ba', 'dravonRS', 'lobby-virtual', 'virtuelne-igre'],
    ['sr', 'korme', 'super-match-special', 'super-mec-specijal'],
    ['sr_ME', 'korme', 'super-match-special', 'super-match-special'],
    ['ba', 'korba', 'video-tutorials', 'video-uputstva'],
    ['mk', 'kormk', 'old-tickets', undefined],
  ])('in "%s" of "%s", %s is %s', (language, edition, key, segment) => {
    expect(routeSegments(language, edition)!.get(key)).toBe(segment);
  });

  it('lists first the key to which a shared segment is translated back', () => {
    const keysOf = (language: string, word: string) =>
      [...routeSegments(language, 'korrs')!].filter(([, segment]) => segment === word).map(([key]) => key);
    expect(keysOf('sr', 'najava')).toEqual(['live-upcoming', 'upcoming']);
    expect(keysOf('sr', 'transakcije')).toEqual(['transactions', 'profile-transactions']);
    expect(keysOf('sr', 'specijal')).toEqual(['live-special', 'special']);
    expect(keysOf('mk', 'tiketi')).toEqual(['tickets', 'profile-played-tickets']);
  });

  it.each(['de', '', 'constructor'])('returns null for the unsupported language "%s"', (language) => {
    expect(routeSegments(language, 'korrs')).toBeNull();
  });
});
