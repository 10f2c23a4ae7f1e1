import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, type Subscription, map } from 'rxjs';
import { type PlayerSettings, playerElement } from '../../../assets/external/player-element.js';
import { UserService } from '../../account/user/user-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { withQuery } from '../../third-party/page-elements';

/** Short-lived credentials for one stream of the vendor. */
export interface StreamToken {
  readonly assetId: string;
  readonly oauthAccessToken: string;
  readonly outletKey: string;
  readonly highlightsSupported?: boolean;
}

export interface StreamSettings extends StreamToken {
  readonly fixtureId: string;
}

const NATIVE_PAGE = '/assets/external/stats-perform-native.html';

/** Languages that the vendor's player supports. For all others, it uses English. */
const TEXT_LANGUAGES: Readonly<Record<string, string>> = {
  de: 'de',
  it: 'it',
  fr: 'fr',
  sr: 'hr',
  sr_me: 'hr',
};

/** Plays streams in the player of their vendor. In the app, the player needs a page of its own. */
@Service()
export class StatsPerformStreamService {
  private readonly api = inject(VudoApi);
  private readonly users = inject(UserService);
  private readonly domain = inject(DomainService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly document = inject(DOCUMENT);
  private readonly loading = new WeakMap<Element, Subscription>();

  /** If there is no stream, the response has no `data`. */
  getStatsPerformStreamData(fixtureId: string): Observable<{ readonly data?: StreamToken | null }> {
    return this.api.get('/stream/statsPerform/getAccessToken.json', { fixtureId, referer: this.referer() });
  }

  /** Returns the path of the stand-alone page on the mobile site, with its parameters. */
  getStatsPerformUrlForNative(settings: StreamSettings): Observable<string> {
    return this.playerSettings(settings).pipe(map((player) => withQuery(NATIVE_PAGE, { ...player })));
  }

  /**
   * Pass `container` if possible: the page that the user is leaving may still contain an element with the same
   * id.
   */
  loadStatsPerformScript(settings: StreamSettings, container = this.findContainer()): void {
    if (!container) return;
    this.closeStatsPerformStream(container);
    const loading = this.playerSettings(settings).subscribe({
      next: (player) => container.replaceChildren(playerElement(player)),
      error: () => undefined,
    });
    this.loading.set(container, loading);
  }

  closeStatsPerformStream(container = this.findContainer()): void {
    if (!container) return;
    this.loading.get(container)?.unsubscribe();
    this.loading.delete(container);
    // A script that is still loading runs even if it is removed from the page, but not if it is in another
    // document.
    this.document.implementation.createHTMLDocument().body.append(...container.childNodes);
  }

  getDisplayTextLang(language: string | null | undefined): string {
    return TEXT_LANGUAGES[language?.toLowerCase() ?? ''] ?? 'en';
  }

  private playerSettings(settings: StreamSettings): Observable<PlayerSettings> {
    const parameter = (key: string) => this.parameters.getIcParameterValue(`statsPerform.${key}`) ?? '';
    return this.users.getUserAccountInfo().pipe(
      map((account) => ({
        userUuid: account?.userUuid ?? '',
        enabledLmt: parameter('enabledLmt'),
        enabledStats: parameter('enabledStats'),
        scriptUrl: parameter('scriptUrl'),
        lang: this.getDisplayTextLang(this.translate.getCurrentLang()),
        assetId: settings.assetId,
        fixtureId: settings.fixtureId,
        oauthAccessToken: settings.oauthAccessToken,
        outletKey: settings.outletKey,
        highlightsSupported: String(settings.highlightsSupported ?? ''),
      })),
    );
  }

  /** The token is only valid for one site: that of the page that plays the stream. */
  private referer(): string {
    const { isPlatformBrowser, vudoAddress, vudo2MobileAddress } = this.domain;
    if (!isPlatformBrowser && vudoAddress) return vudo2MobileAddress;
    return this.domain.getLocalAddress() || this.document.location.origin;
  }

  private findContainer(): Element | null {
    return this.document.getElementById('statsPerformStreamContainer');
  }
}
