import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, ReplaySubject } from 'rxjs';
import { VudoApi } from '../core/requests/vudo-api';
import { AuthStateService } from '../core/session/auth-state-service';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { UserInfoService } from '../core/user/user-info-service';
import { clearAllCookies } from './clear-cookies';
import { consentGiven } from './cookie-consent';
import type { RequiredSettings, PartyContext, ContextWith } from './party-context';
import { addElement } from './page-elements';
import { type LoadTrigger, AUTO_LOADED, ON_DEMAND, type OnDemandParty } from './party-table';

const { clickDimension, facebook, google, sportradar, twitter } = ON_DEMAND;

/**
 * Loads third-party scripts that the operator has configured, and sends them events. Ids and user data are
 * passed as arguments of their command functions; no script text is ever built from them.
 */
@Service()
export class ScriptLoaderService {
  private readonly context: PartyContext = {
    api: inject(VudoApi),
    authState: inject(AuthStateService),
    parameters: inject(ParameterUtils),
    router: inject(Router),
    settings: inject(AppSettings),
    translate: inject(TranslateService),
    userInfo: inject(UserInfoService),
    loaded: { dga: new ReplaySubject(1), gtm: new ReplaySubject(1), oddin: new ReplaySubject(1) },
  };

  readonly loadAudienceTagScript = this.createSafeCall(
    ON_DEMAND.audience,
    (party) => party.loadAudienceTagScript,
  );
  readonly loadClickDimensionRegistrationFinish = this.createSafeCall(
    clickDimension,
    (party) => party.loadClickDimensionRegistrationFinish,
  );
  readonly loadClickDimensionRegistrationStart = this.createSafeCall(
    clickDimension,
    (party) => party.loadClickDimensionRegistrationStart,
  );
  readonly loadDgaScript = this.createSafeCall(ON_DEMAND.dga, (party) => party.loadDgaScript);
  readonly loadConversationTagScript = this.createSafeCall(
    ON_DEMAND.conversation,
    (party) => party.loadConversationTagScript,
  );
  readonly loadFBPixelDeposit = this.createSafeCall(facebook, (party) => party.loadFBPixelDeposit);
  readonly loadFBPixelFinish = this.createSafeCall(facebook, (party) => party.loadFBPixelFinish);
  readonly loadFBPixelRegistrationActivate = this.createSafeCall(
    facebook,
    (party) => party.loadFBPixelRegistrationActivate,
  );
  readonly loadFBPixelRegistrationStart = this.createSafeCall(
    facebook,
    (party) => party.loadFBPixelRegistrationStart,
  );
  readonly loadGlobalbetScript = this.createSafeCall(
    ON_DEMAND.globalbet,
    (party) => party.loadGlobalbetScript,
  );
  readonly loadGoogleTagConfirmedRegistration = this.createSafeCall(
    google,
    (party) => party.loadGoogleTagConfirmedRegistration,
  );
  readonly loadGoogleTagDeposit = this.createSafeCall(google, (party) => party.loadGoogleTagDeposit);
  readonly loadGoogleTagRegistration = this.createSafeCall(
    google,
    (party) => party.loadGoogleTagRegistration,
  );
  readonly loadGoogleTagRegistrationActivate = this.createSafeCall(
    google,
    (party) => party.loadGoogleTagRegistrationActivate,
  );
  readonly loadMonriScript = this.createSafeCall(ON_DEMAND.monri, (party) => party.loadMonriScript);
  readonly loadOcambaScript = this.createSafeCall(ON_DEMAND.ocamba, (party) => party.loadOcambaScript);
  readonly loadOddinScript = this.createSafeCall(ON_DEMAND.oddin, (party) => party.loadOddinScript);
  readonly loadSeonScript = this.createSafeCall(ON_DEMAND.seon, (party) => party.loadSeonScript);
  readonly loadSportradarBetPlaced = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarBetPlaced,
  );
  readonly loadSportradarCasinoGamePreview = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarCasinoGamePreview,
  );
  readonly loadSportradarCasinoGameSelected = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarCasinoGameSelected,
  );
  readonly loadSportradarLogin = this.createSafeCall(sportradar, (party) => party.loadSportradarLogin);
  readonly loadSportradarMatchBetSlip = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarMatchBetSlip,
  );
  readonly loadSportradarMatchPage = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarMatchPage,
  );
  readonly loadSportradarRegistrationFinish = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarRegistrationFinish,
  );
  readonly loadSportradarRegistrationStart = this.createSafeCall(
    sportradar,
    (party) => party.loadSportradarRegistrationStart,
  );
  readonly loadTrafficJunkyRegistrationFinish = this.createSafeCall(
    ON_DEMAND.trafficJunky,
    (party) => party.loadTrafficJunkyRegistrationFinish,
  );
  readonly loadTwitterDeposit = this.createSafeCall(twitter, (party) => party.loadTwitterDeposit);
  readonly loadTwitterRegistrationFinish = this.createSafeCall(
    twitter,
    (party) => party.loadTwitterRegistrationFinish,
  );
  readonly updateSprinklrUser = this.createSafeCall(ON_DEMAND.sprinklr, (party) => party.updateSprinklrUser);
  readonly logoutFastTrackScript = this.createSafeCall(
    ON_DEMAND.fastTrack,
    (party) => party.logoutFastTrackScript,
  );
  /** These reject on failure. The functions above only log it. */
  readonly loadSportradarDeposit = this.createCall(sportradar, (party) => party.loadSportradarDeposit);
  readonly loadSportradarFirstDeposit = this.createCall(
    sportradar,
    (party) => party.loadSportradarFirstDeposit,
  );
  readonly loadLiwScript = this.createCall(ON_DEMAND.liw, (party) => party.loadLiwScript);
  readonly loadIncodeLoginScript = this.createCall(ON_DEMAND.incode, (party) => party.loadIncodeLoginScript);

  private readonly loadedParties = new Set<string>();

  /** Parties that were loaded at the start are not loaded again when the visitor answers the cookie banner. */
  async loadParties(trigger: LoadTrigger): Promise<void> {
    const loads = Object.entries(AUTO_LOADED).map(([name, { needs, when, load }]) => {
      const isLoaded = this.loadedParties.has(name) && !trigger.startsWith('start');
      if (!when.includes(trigger) || isLoaded || !this.settingsOf(needs)) return undefined;
      this.loadedParties.add(name);
      return logFailure(this.loadAndCall(needs, load));
    });
    await Promise.all(loads);
  }

  /**
   * Loads the parties that wait for an answer to the cookie banner. With consent, also loads those that need it;
   * without consent, deletes all cookies.
   */
  async initScripts(): Promise<void> {
    const parties = [this.loadParties('answer')];
    if ((await this.isAnalyticEnabled()) === true) parties.push(this.loadParties('consent'));
    else clearAllCookies();
    await Promise.all(parties);
  }

  async isAnalyticEnabled(): Promise<unknown> {
    return consentGiven(localStorage);
  }

  getDgaScriptLoadedAsObservable(): Observable<boolean> {
    return this.context.loaded.dga;
  }

  getGtmScriptLoadedAsObservable(): Observable<boolean> {
    return this.context.loaded.gtm;
  }

  getOddinScriptLoadedAsObservable(): Observable<boolean> {
    return this.context.loaded.oddin;
  }

  preloadJackpotAnimationVideoResource(small: boolean, ios: boolean): void {
    const file = `jackpot-video-${small ? '500' : '1200'}${ios ? '-ios.mov' : '.webm'}`;
    const href = `${this.context.parameters.getIcParameterValue('vudo2FaceUrl')}/assets/video/${file}`;
    addElement('head end', 'link', { rel: 'preload', as: 'fetch', href });
  }

  private createSafeCall<Name extends string, Module, Values extends unknown[]>(
    party: OnDemandParty<Name, Module>,
    select: (file: Module) => (context: ContextWith<Name>, ...values: Values) => unknown,
  ): (...values: Values) => Promise<void> {
    const call = this.createCall(party, select);
    return (...values) => logFailure(call(...values));
  }

  /** Like `createSafeCall`, but rejects on failure. */
  private createCall<Name extends string, Module, Values extends unknown[]>(
    { needs, file }: OnDemandParty<Name, Module>,
    select: (file: Module) => (context: ContextWith<Name>, ...values: Values) => unknown,
  ): (...values: Values) => Promise<void> {
    return (...values) => this.loadAndCall(needs, async () => select(await file()), ...values);
  }

  /** Does nothing if a setting is missing. The party's file is not even downloaded then. */
  private async loadAndCall<Values extends unknown[]>(
    needs: RequiredSettings<string>,
    load: () => Promise<(context: never, ...values: Values) => unknown>,
    ...values: Values
  ): Promise<void> {
    const settings = this.settingsOf(needs);
    if (!settings) return;
    const partyFunction = await load();
    await partyFunction({ ...this.context, ...settings } as never, ...values);
  }

  private settingsOf(needs: RequiredSettings<string>): Record<string, string> | null {
    const { parameters } = this.context;
    const settings = Object.entries(needs).map(
      ([name, setting]) => [name, parameters.getIcParameterValue(setting)] as const,
    );
    return settings.every((one): one is [string, string] => !!one[1]) ? Object.fromEntries(settings) : null;
  }
}

/** Logs the failure of a party, so that the others still load. */
async function logFailure(party: Promise<void>): Promise<void> {
  try {
    await party;
  } catch (error) {
    console.warn('A third-party service failed:', error);
  }
}
