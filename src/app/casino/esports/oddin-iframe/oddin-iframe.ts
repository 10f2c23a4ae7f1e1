import { Component, DestroyRef, afterRenderEffect, inject, input } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import type { EsportMatch } from '../../../analytics/esport-items';
import { Ga4ListCategory } from '../../../analytics/ga4-item';
import { GoogleAnalyticsHelperService } from '../../../analytics/google-analytics-helper-service';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { PlatformService } from '../../../core/device/platform-service';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { convertCurrency } from '../../../core/settings/convert-currency';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { callSafely } from '../../../third-party/page-elements';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { createAddressUpdater } from '../../../routing/address-updater';
import { getBetRadarGameLang } from '../../launches/provider-languages';
import type { EsportsAction, EsportsEvent, EsportsScript, ProviderMatch } from '../esports-frame';

/** Container for the provider's iframe, which has its own matches, odds and bet slip. */
@Component({
  selector: 'qz-oddin-iframe',
  template: '<div id="bifrost" class="iframe-wrapper"></div>',
  styleUrl: './oddin-iframe.css',
})
export class OddinIframe {
  readonly windowObject = input<EsportsScript>();

  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly analyticsHelper = inject(GoogleAnalyticsHelperService);
  private readonly authState = inject(AuthStateService);
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly route = inject(ActivatedRoute);
  private readonly translate = inject(TranslateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly showAddress = createAddressUpdater();
  private isBuilt = false;
  /** The match that the user has opened last, if any. Reported together with the tips that they add or remove. */
  private match: EsportMatch | null = null;

  constructor() {
    afterRenderEffect(() => this.setupOddinFrame(this.windowObject()));
  }

  /** Runs only once, because the script then owns the container. */
  private setupOddinFrame(script: EsportsScript | undefined): void {
    if (!script || this.isBuilt) return;
    this.isBuilt = true;
    const valueOf = (name: string) => this.parameters.getIcParameterValue(name);
    const oddinRoute = this.route.snapshot.paramMap.get('oddinUrl');
    const query = oddinRoute ? `?route=${encodeURIComponent(oddinRoute)}` : '';
    const options = {
      token: this.authState.getToken() ?? undefined,
      brandToken: valueOf('oddinIFrameBrandToken'),
      baseUrl: `${valueOf('oddinIFrameBaseUrl')}${query}`,
      language: getBetRadarGameLang(this.translate.getCurrentLang() ?? ''),
      currency: convertCurrency(String(this.parameters.getParameterValue('B_VALUTA'))),
      customDomain: this.platform.isPlatformIos() ? 'localhost' : '',
      contentElement: '#bifrost',
      eventHandler: (event: EsportsEvent) => callSafely('The esports frame', () => this.handleEvent(event)),
    };
    callSafely('The esports script', () => script.buildBifrost(options));
  }

  private handleEvent(event: EsportsEvent): void {
    // The script may still send events after the component is destroyed.
    if (this.destroyRef.destroyed) return;
    if (event.type === 'ANALYTICS') this.report(event);
    // Keep the route in the address, so that a reload or a shared link opens the same page in the iframe.
    if (event.type === 'ROUTE_CHANGE' && event.route)
      this.showAddress(`/${AppNavigationRoutes.ODDIN}/${encodeURIComponent(event.route)}`);
  }

  private report({ action, payload }: EsportsAction): void {
    switch (action) {
      case 'bet-accepted':
        return this.analytics.sendOddinPurchaseEvent(payload);
      case 'match-in-view':
        this.match = null;
        return this.analyticsHelper.addMatch(toEsportMatch(payload), Ga4ListCategory.ESPORT);
      case 'click-match-detail':
        this.match = toEsportMatch(payload);
        return this.analytics.sendOddinSelectedItemEvent(this.match);
      case 'ticket-add-selection':
        return this.analytics.sendOddinAddToCartEvent(payload, this.match);
      case 'ticket-remove-selection':
        return this.analytics.sendOddinRemoveFromCartEvent(payload, this.match);
    }
  }
}

const toEsportMatch = (match: ProviderMatch): EsportMatch => ({ ...match, id: match.matchId });
