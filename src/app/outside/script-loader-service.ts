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
import type { Needs, Surroundings, With } from './outside-party';
import { addElement } from './page-elements';
import { type Moment, PARTIES, TOLD, type Told } from './party-table';

const { clickDimension, facebook, google, sportradar, twitter } = TOLD;

/**
 * Loads third-party scripts that the operator has configured, and sends them events. Ids and user data are
 * passed as arguments of their command functions; no script text is ever built from them.
 */
@Service()
export class ScriptLoaderService {
  private readonly around: Surroundings = {
    api: inject(VudoApi),
    authState: inject(AuthStateService),
    parameters: inject(ParameterUtils),
    router: inject(Router),
    settings: inject(AppSettings),
    translate: inject(TranslateService),
    userInfo: inject(UserInfoService),
    loaded: { dga: new ReplaySubject(1), gtm: new ReplaySubject(1), oddin: new ReplaySubject(1) },
  };

  readonly loadAudienceTagScript = this.told(TOLD.audience, (party) => party.loadAudienceTagScript);
  readonly loadClickDimensionRegistrationFinish = this.told(
    clickDimension,
    (party) => party.loadClickDimensionRegistrationFinish,
  );
  readonly loadClickDimensionRegistrationStart = this.told(
    clickDimension,
    (party) => party.loadClickDimensionRegistrationStart,
  );
  readonly loadDgaScript = this.told(TOLD.dga, (party) => party.loadDgaScript);
  readonly loadConversationTagScript = this.told(
    TOLD.conversation,
    (party) => party.loadConversationTagScript,
  );
  readonly loadFBPixelDeposit = this.told(facebook, (party) => party.loadFBPixelDeposit);
  readonly loadFBPixelFinish = this.told(facebook, (party) => party.loadFBPixelFinish);
  readonly loadFBPixelRegistrationActivate = this.told(
    facebook,
    (party) => party.loadFBPixelRegistrationActivate,
  );
  readonly loadFBPixelRegistrationStart = this.told(facebook, (party) => party.loadFBPixelRegistrationStart);
  readonly loadGlobalbetScript = this.told(TOLD.globalbet, (party) => party.loadGlobalbetScript);
  readonly loadGoogleTagConfirmedRegistration = this.told(
    google,
    (party) => party.loadGoogleTagConfirmedRegistration,
  );
  readonly loadGoogleTagDeposit = this.told(google, (party) => party.loadGoogleTagDeposit);
  readonly loadGoogleTagRegistration = this.told(google, (party) => party.loadGoogleTagRegistration);
  readonly loadGoogleTagRegistrationActivate = this.told(
    google,
    (party) => party.loadGoogleTagRegistrationActivate,
  );
  readonly loadMonriScript = this.told(TOLD.monri, (party) => party.loadMonriScript);
  readonly loadOcambaScript = this.told(TOLD.ocamba, (party) => party.loadOcambaScript);
  readonly loadOddinScript = this.told(TOLD.oddin, (party) => party.loadOddinScript);
  readonly loadSeonScript = this.told(TOLD.seon, (party) => party.loadSeonScript);
  readonly loadSportradarBetPlaced = this.told(sportradar, (party) => party.loadSportradarBetPlaced);
  readonly loadSportradarCasinoGamePreview = this.told(
    sportradar,
    (party) => party.loadSportradarCasinoGamePreview,
  );
  readonly loadSportradarCasinoGameSelected = this.told(
    sportradar,
    (party) => party.loadSportradarCasinoGameSelected,
  );
  readonly loadSportradarLogin = this.told(sportradar, (party) => party.loadSportradarLogin);
  readonly loadSportradarMatchBetSlip = this.told(sportradar, (party) => party.loadSportradarMatchBetSlip);
  readonly loadSportradarMatchPage = this.told(sportradar, (party) => party.loadSportradarMatchPage);
  readonly loadSportradarRegistrationFinish = this.told(
    sportradar,
    (party) => party.loadSportradarRegistrationFinish,
  );
  readonly loadSportradarRegistrationStart = this.told(
    sportradar,
    (party) => party.loadSportradarRegistrationStart,
  );
  readonly loadTrafficJunkyRegistrationFinish = this.told(
    TOLD.trafficJunky,
    (party) => party.loadTrafficJunkyRegistrationFinish,
  );
  readonly loadTwitterDeposit = this.told(twitter, (party) => party.loadTwitterDeposit);
  readonly loadTwitterRegistrationFinish = this.told(twitter, (party) => party.loadTwitterRegistrationFinish);
  readonly updateSprinklrUser = this.told(TOLD.sprinklr, (party) => party.updateSprinklrUser);
  readonly logoutFastTrackScript = this.told(TOLD.fastTrack, (party) => party.logoutFastTrackScript);
  /** These reject on failure. The functions above only log it. */
  readonly loadSportradarDeposit = this.asked(sportradar, (party) => party.loadSportradarDeposit);
  readonly loadSportradarFirstDeposit = this.asked(sportradar, (party) => party.loadSportradarFirstDeposit);
  readonly loadLiwScript = this.asked(TOLD.liw, (party) => party.loadLiwScript);
  readonly loadIncodeLoginScript = this.asked(TOLD.incode, (party) => party.loadIncodeLoginScript);

  private readonly present = new Set<string>();

  /** Parties that were loaded at the start are not loaded again when the visitor answers the cookie banner. */
  async letIn(moment: Moment): Promise<void> {
    const arrivals = Object.entries(PARTIES).map(([name, { needs, when, load }]) => {
      const isHere = this.present.has(name) && !moment.startsWith('start');
      if (!when.includes(moment) || isHere || !this.settingsOf(needs)) return undefined;
      this.present.add(name);
      return quietly(this.run(needs, load));
    });
    await Promise.all(arrivals);
  }

  /**
   * Loads the parties that wait for an answer to the cookie banner. With consent, also loads those that need it;
   * without consent, deletes all cookies.
   */
  async initScripts(): Promise<void> {
    const parties = [this.letIn('answer')];
    if ((await this.isAnalyticEnabled()) === true) parties.push(this.letIn('consent'));
    else clearAllCookies();
    await Promise.all(parties);
  }

  async isAnalyticEnabled(): Promise<unknown> {
    return consentGiven(localStorage);
  }

  getDgaScriptLoadedAsObservable(): Observable<boolean> {
    return this.around.loaded.dga;
  }

  getGtmScriptLoadedAsObservable(): Observable<boolean> {
    return this.around.loaded.gtm;
  }

  getOddinScriptLoadedAsObservable(): Observable<boolean> {
    return this.around.loaded.oddin;
  }

  preloadJackpotAnimationVideoResource(small: boolean, ios: boolean): void {
    const file = `jackpot-video-${small ? '500' : '1200'}${ios ? '-ios.mov' : '.webm'}`;
    const href = `${this.around.parameters.getIcParameterValue('vudo2FaceUrl')}/assets/video/${file}`;
    addElement('head end', 'link', { rel: 'preload', as: 'fetch', href });
  }

  private told<Name extends string, File, Values extends unknown[]>(
    party: Told<Name, File>,
    choose: (file: File) => (around: With<Name>, ...values: Values) => unknown,
  ): (...values: Values) => Promise<void> {
    const ask = this.asked(party, choose);
    return (...values) => quietly(ask(...values));
  }

  /** Like `told`, but rejects on failure. */
  private asked<Name extends string, File, Values extends unknown[]>(
    { needs, file }: Told<Name, File>,
    choose: (file: File) => (around: With<Name>, ...values: Values) => unknown,
  ): (...values: Values) => Promise<void> {
    return (...values) => this.run(needs, async () => choose(await file()), ...values);
  }

  /** Does nothing if a setting is missing. The party's file is not even downloaded then. */
  private async run<Values extends unknown[]>(
    needs: Needs<string>,
    load: () => Promise<(around: never, ...values: Values) => unknown>,
    ...values: Values
  ): Promise<void> {
    const settings = this.settingsOf(needs);
    if (!settings) return;
    const act = await load();
    await act({ ...this.around, ...settings } as never, ...values);
  }

  private settingsOf(needs: Needs<string>): Record<string, string> | null {
    const { parameters } = this.around;
    const settings = Object.entries(needs).map(
      ([name, setting]) => [name, parameters.getIcParameterValue(setting)] as const,
    );
    return settings.every((one): one is [string, string] => !!one[1]) ? Object.fromEntries(settings) : null;
  }
}

/** Logs the failure of a party, so that the others still load. */
async function quietly(party: Promise<void>): Promise<void> {
  try {
    await party;
  } catch (error) {
    console.warn('An outside party failed:', error);
  }
}
