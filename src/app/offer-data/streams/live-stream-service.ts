import { HttpClient } from '@angular/common/http';
import { Service, inject, signal } from '@angular/core';
import { type Observable, Subject, from, map, of, switchMap, tap } from 'rxjs';
import { pathOf } from '../../core/requests/path-of';
import { type Fields, uriParameters } from '../../core/requests/uri-parameters';
import { VudoApi } from '../../core/requests/vudo-api';
import { REQUEST_TIMEOUT } from '../../core/session/response-of';
import { retryUntilAnswered } from '../../core/session/latest-response';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import type { LiveHeader } from '../live/live-records';
import {
  type StreamProviderCode,
  getStreamByPriority,
  isOnAir,
  parseStreamPriority,
} from './stream-provider';

/** Finds the video stream of a live match, and tells whether the user may watch it. */
@Service()
export class LiveStreamService {
  private readonly api = inject(VudoApi);
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);
  private readonly parameters = inject(ParameterUtils);
  private readonly user = inject(UserInfoService);
  private readonly configurations = parseStreamPriority(
    this.parameters.getIcParameterValue('streamPriority'),
  );
  private readonly isMatchStreamEnabled = this.parameters.isIcParameterOn('enableMatchStream');
  private readonly permissions = new Subject<Observable<boolean>>();
  /** `null` until the first response. */
  private readonly isUserAllowed = signal<boolean | null>(null);
  private streamSource: StreamProviderCode | null = null;

  constructor() {
    // If the first request fails, the permission becomes `false`, so that screens stop waiting. The request is
    // repeated, and its response updates them.
    const stopWaiting = tap<boolean>({ error: () => this.isUserAllowed.update(Boolean) });
    // Only the latest request counts: the response for a user who has logged out must not apply to the next one.
    this.permissions
      .pipe(switchMap((permission) => permission.pipe(stopWaiting, retryUntilAnswered('the live streams'))))
      .subscribe((allowed) => this.isUserAllowed.set(allowed));
  }

  /** Emits the address to play, or an empty string if no provider streams the match. */
  openMatchStream(header: LiveHeader): Observable<string | undefined> {
    this.streamSource = this.getStreamPriorityForMatch(header) ?? null;
    return this.streamSource ? this.requestStream(this.streamSource, header) : of('');
  }

  getStreamPriorityForMatch(header: LiveHeader): StreamProviderCode | undefined {
    return getStreamByPriority(header, this.configurations);
  }

  isStreamEnabled(header: LiveHeader | null | undefined): boolean {
    return !!header?.streamSource && this.isMatchStreamEnabled && isOnAir(header, this.configurations);
  }

  /** Returns the provider of the last opened stream, or `null` if that match had none. */
  getStreamSource(): StreamProviderCode | null {
    return this.streamSource;
  }

  /** If the request fails, it is repeated. Until then, a known permission is kept. */
  pollIsUserAllowed(): void {
    this.permissions.next(
      this.getIgnoreMoneyOnAccountCondition()
        ? from(this.user.getIUserInfo()).pipe(map(isIdentified))
        : this.api
            .get<{ vudoResponseStatus: string }>('/profile/isLiveStreamAllowed.json')
            .pipe(map(({ vudoResponseStatus }) => vudoResponseStatus === 'OK')),
    );
  }

  setIsUserAllowed(allowed: boolean): void {
    this.permissions.next(of(allowed));
  }

  /** Reads a signal, so templates and `computed` follow the changes. */
  isUserAllowedSnapshot(): boolean {
    return !!this.isUserAllowed();
  }

  /** Tells whether the permission is still unknown. */
  isPermissionUnknown(): boolean {
    return this.isUserAllowed() === null;
  }

  getIgnoreMoneyOnAccountCondition(): boolean {
    return this.parameters.isIcParameterOn('stream.ignoreMoneyOnAccountCondition');
  }

  /** Replaces "$$N" with the balance that a user needs to watch streams, which equals the minimum pay-in. */
  replaceStreamNotAllowedMessage(text: string): string {
    const payIn = this.parameters.getParameterValue('BET_MINIMALNA_UPLATA');
    const currency = this.parameters.getParameterValue('B_VALUTA');
    return text.replace('$$N', () => `${payIn}  ${currency}`);
  }

  private requestStream(provider: StreamProviderCode, header: LiveHeader): Observable<string | undefined> {
    switch (provider) {
      case 'BRS':
      case 'BRSV2':
        return this.api
          .get<{ stream?: { m3u8Uri?: string }; url?: string }>('/stream/m3u8.json', {
            matchId: header.brMatchId,
          })
          .pipe(map((response) => (response.stream ? response.stream.m3u8Uri : response.url)));
      case 'IMG':
        return this.requestImgStream(header.imgStreamId!);
      case 'SIS': {
        const { sisCompetitionId, externalId } = header;
        const [path, match] = sisCompetitionId
          ? ['/sis/v2/stream.json', { competitionId: sisCompetitionId }]
          : ['/sis/stream.json', { sportCode: externalId!.slice(4, 6) }];
        return this.api
          .get<{ hlsUrl?: string }>(path, { ...match, mobile: true })
          .pipe(map(({ hlsUrl }) => hlsUrl));
      }
      case 'FC':
        return this.requestDetails('feedConstruct', { feedConstructId: header.feedConstructId });
      case 'IF':
        return this.api
          .get<{ string?: string }>('/infront/stream.json', { matchId: header.inFrontStreamId })
          .pipe(map(({ string }) => string));
      case 'SP':
        return this.requestDetails('statsPerform', {
          fixtureId: header.statsPerformId,
          referer: this.domain.vudo2MobileAddress,
        });
    }
  }

  private requestDetails(provider: string, query: Fields): Observable<string | undefined> {
    return this.api
      .get<{ data?: { url?: string } }>(pathOf`/stream/${provider}/getStreamDetails.json`, query)
      .pipe(map(({ data }) => data?.url));
  }

  /** The platform returns only a signed token; the address comes from the provider itself. */
  private requestImgStream(id: string): Observable<string | undefined> {
    const address = this.parameters.getIcParameterValue('imgStreamBaseUrl') + pathOf`/${id}/stream`;
    const operatorId = this.parameters.getIcParameterValue('imgStreamOperatorId') ?? '';
    return this.api.get<{ imgHashedToken: string; tmstmp: string | number }>('/img/stream/token.json').pipe(
      switchMap(({ imgHashedToken, tmstmp }) =>
        this.http.get<{ hlsUrl?: string }>(address, {
          params: uriParameters({
            operatorId,
            auth: imgHashedToken,
            timestamp: tmstmp,
            thumbnail: true,
          }),
          timeout: REQUEST_TIMEOUT,
        }),
      ),
      map(({ hlsUrl }) => hlsUrl),
    );
  }
}

function isIdentified(user: IUserInfo | null): boolean {
  return (
    user != null &&
    (user.identificationStatus == null || user.identificationStatus === 2) &&
    user.registrationStatus == null &&
    (user.documentStatus == null || user.documentStatus === 1)
  );
}
