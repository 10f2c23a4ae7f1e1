import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import type { LiveHeader } from '../live/live-records';
import { LiveStreamService } from './live-stream-service';

describe('LiveStreamService', () => {
  let service: LiveStreamService;
  let http: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const settings = TestBed.inject(AppSettings);
    settings.icParams = {
      streamPriority: 'BRS;1$Y#SIS;2$Y#IMG;3$Y',
      imgStreamBaseUrl: 'https://img.example',
      imgStreamOperatorId: '9',
    };
    settings.parameterValueMap = {
      BET_MINIMALNA_UPLATA: { value: 100, level: 'ROOT' },
      B_VALUTA: { value: 'RSD', level: 'ROOT' },
    };
    service = TestBed.inject(LiveStreamService);
    http = TestBed.inject(HttpTestingController);
  });

  afterEach(() => vi.useRealTimers());

  const open = (header: Partial<LiveHeader>) => {
    const addresses: unknown[] = [];
    service.openMatchStream(header as LiveHeader).subscribe((address) => addresses.push(address));
    return addresses;
  };
  const answer = (address: string, body: object) =>
    http.expectOne(({ urlWithParams }) => urlWithParams.endsWith(address)).flush(body);

  it('requests the address from the provider of the match', () => {
    const direct = open({ streamSource: 'BRS', brMatchId: 5 });
    answer('/stream/m3u8.json?matchId=5', { stream: { m3u8Uri: 'a.m3u8' }, url: 'b.m3u8' });
    const bySport = open({ streamSource: 'SIS', externalId: 'SIS_DG_7' });
    answer('/sis/stream.json?sportCode=DG&mobile=true', {});
    expect([direct, bySport, service.getStreamSource()]).toEqual([['a.m3u8'], [undefined], 'SIS']);
    expect([open({}), service.getStreamSource()]).toEqual([[''], null]);
  });

  it('gets a token from the platform for a provider that returns the address itself', () => {
    const addresses = open({ streamSource: 'IMG', imgStreamId: 'x1' });
    answer('/img/stream/token.json', { imgHashedToken: 'a+b', tmstmp: 3 });
    answer('https://img.example/x1/stream?operatorId=9&auth=a%2Bb&timestamp=3&thumbnail=true', {
      hlsUrl: 'c',
    });
    expect(addresses).toEqual(['c']);
  });

  it('ignores the response for a user who has logged out', () => {
    service.pollIsUserAllowed();
    const request = http.expectOne(({ url }) => url.endsWith('/profile/isLiveStreamAllowed.json'));
    service.setIsUserAllowed(false);
    expect(request.cancelled).toBe(true);
    service.pollIsUserAllowed();
    answer('/profile/isLiveStreamAllowed.json', { vudoResponseStatus: 'OK' });
    expect(service.isUserAllowedSnapshot()).toBe(true);
  });

  it('repeats the permission request if it fails', () => {
    vi.useFakeTimers();
    service.pollIsUserAllowed();
    http.expectOne(({ url }) => url.endsWith('/isLiveStreamAllowed.json')).error(new ProgressEvent('error'));
    expect(service.isPermissionUnknown()).toBe(false);
    vi.advanceTimersByTime(1000);
    answer('/profile/isLiveStreamAllowed.json', { vudoResponseStatus: 'OK' });
    expect(service.isUserAllowedSnapshot()).toBe(true);
  });

  it('inserts the minimum balance once', () => {
    expect(service.replaceStreamNotAllowedMessage('$$N or $$N')).toBe('100  RSD or $$N');
  });
});
