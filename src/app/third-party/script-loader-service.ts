/*
 * Runs the functions of third-party modules with the services and settings they need. There are
 * two ways in: `loadParties` walks the table of parties that load by themselves on a trigger, and
 * the `load…` fields are ready-made functions for callers that want one party at a moment of their
 * choosing. Both end in `loadAndCall`, which looks up the required settings first, then fetches
 * the module, then calls its function with the shared context. Failures are logged and swallowed,
 * except for the few functions created with `rejects`. The context and the set of loaded names are
 * the only state.
 */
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
 * With `never` as the parameter types, a function with any parameters can be assigned to this
 * type. The price is that the compiler no longer checks the arguments, so `loadAndCall` has to
 * cast the context it passes.
 */
type PartyFunction = (context: never, ...values: never[]) => unknown;

/** The function of a party without its context, which `ScriptLoaderService` passes. */
type CallOf<Setting extends string, Called> = Called extends (
  context: ContextWith<Setting>,
  ...values: infer Values
) => unknown
  ? (...values: Values) => Promise<void>
  : never;

/**
 * Loads third-party scripts that the operator has configured, and sends them events. Ids and user data are
 * passed as arguments of their command functions; no script text is ever built from them.
 */
@Service()
export class ScriptLoaderService {
  /**
   * Each party function gets a copy of this object, but the services and the subjects in `loaded`
   * are the same instances. With a buffer of one, a component that subscribes late still receives
   * the last value at once.
   */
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

  /**
   * In this field and those below, the name must be a key of that party's module, so a renamed
   * function fails to compile. Creating the field downloads nothing; that waits for the first
   * call. The functions don't use their own `this`, so they can be passed around as callbacks.
   */
  readonly loadAudienceTagScript = this.createCall(ON_DEMAND.audience, 'loadAudienceTagScript');
  readonly loadClickDimensionRegistrationFinish = this.createCall(
    clickDimension,
    'loadClickDimensionRegistrationFinish',
  );
  readonly loadClickDimensionRegistrationStart = this.createCall(
    clickDimension,
    'loadClickDimensionRegistrationStart',
  );
  readonly loadDgaScript = this.createCall(ON_DEMAND.dga, 'loadDgaScript');
  readonly loadConversationTagScript = this.createCall(ON_DEMAND.conversation, 'loadConversationTagScript');
  readonly loadFBPixelDeposit = this.createCall(facebook, 'loadFBPixelDeposit');
  readonly loadFBPixelFinish = this.createCall(facebook, 'loadFBPixelFinish');
  readonly loadFBPixelRegistrationActivate = this.createCall(facebook, 'loadFBPixelRegistrationActivate');
  readonly loadFBPixelRegistrationStart = this.createCall(facebook, 'loadFBPixelRegistrationStart');
  readonly loadGlobalbetScript = this.createCall(ON_DEMAND.globalbet, 'loadGlobalbetScript');
  readonly loadGoogleTagConfirmedRegistration = this.createCall(google, 'loadGoogleTagConfirmedRegistration');
  readonly loadGoogleTagDeposit = this.createCall(google, 'loadGoogleTagDeposit');
  readonly loadGoogleTagRegistration = this.createCall(google, 'loadGoogleTagRegistration');
  readonly loadGoogleTagRegistrationActivate = this.createCall(google, 'loadGoogleTagRegistrationActivate');
  readonly loadMonriScript = this.createCall(ON_DEMAND.monri, 'loadMonriScript');
  readonly loadOcambaScript = this.createCall(ON_DEMAND.ocamba, 'loadOcambaScript');
  readonly loadOddinScript = this.createCall(ON_DEMAND.oddin, 'loadOddinScript');
  readonly loadSeonScript = this.createCall(ON_DEMAND.seon, 'loadSeonScript');
  readonly loadSportradarBetPlaced = this.createCall(sportradar, 'loadSportradarBetPlaced');
  readonly loadSportradarCasinoGamePreview = this.createCall(sportradar, 'loadSportradarCasinoGamePreview');
  readonly loadSportradarCasinoGameSelected = this.createCall(sportradar, 'loadSportradarCasinoGameSelected');
  readonly loadSportradarLogin = this.createCall(sportradar, 'loadSportradarLogin');
  readonly loadSportradarMatchBetSlip = this.createCall(sportradar, 'loadSportradarMatchBetSlip');
  readonly loadSportradarMatchPage = this.createCall(sportradar, 'loadSportradarMatchPage');
  readonly loadSportradarRegistrationFinish = this.createCall(sportradar, 'loadSportradarRegistrationFinish');
  readonly loadSportradarRegistrationStart = this.createCall(sportradar, 'loadSportradarRegistrationStart');
  readonly loadTrafficJunkyRegistrationFinish = this.createCall(
    ON_DEMAND.trafficJunky,
    'loadTrafficJunkyRegistrationFinish',
  );
  readonly loadTwitterDeposit = this.createCall(twitter, 'loadTwitterDeposit');
  readonly loadTwitterRegistrationFinish = this.createCall(twitter, 'loadTwitterRegistrationFinish');
  readonly updateSprinklrUser = this.createCall(ON_DEMAND.sprinklr, 'updateSprinklrUser');
  readonly logoutFastTrackScript = this.createCall(ON_DEMAND.fastTrack, 'logoutFastTrackScript');

  /** These reject on failure. The functions above only log it. */
  readonly loadSportradarDeposit = this.createCall(sportradar, 'loadSportradarDeposit', { rejects: true });
  readonly loadSportradarFirstDeposit = this.createCall(sportradar, 'loadSportradarFirstDeposit', {
    rejects: true,
  });
  readonly loadLiwScript = this.createCall(ON_DEMAND.liw, 'loadLiwScript', { rejects: true });
  readonly loadIncodeLoginScript = this.createCall(ON_DEMAND.incode, 'loadIncodeLoginScript', {
    rejects: true,
  });

  /**
   * Names of the parties in `AUTO_LOADED` whose load has begun, whether or not it succeeded. Names
   * are never removed, so a party that failed isn't tried again by a later trigger, unless that
   * trigger starts with 'start'. The functions for single calls don't use this set.
   */
  private readonly loadedParties = new Set<string>();

  /** Parties that were loaded at the start are not loaded again when the visitor answers the cookie banner. */
  async loadParties(trigger: LoadTrigger): Promise<void> {
    const loads = Object.entries(AUTO_LOADED).map(([name, { needs, when, load }]) => {
      const isLoaded = this.loadedParties.has(name) && !trigger.startsWith('start');
      // A party without its settings is skipped before its name is recorded, so a later trigger
      // can still load it once the settings are there.
      if (!when.includes(trigger) || isLoaded || !this.settingsOf(needs)) return undefined;
      // Record the name before the load begins, not after it ends. `initScripts` can run two
      // triggers at the same time, and a party listed for both 'answer' and 'consent' must load
      // only once.
      this.loadedParties.add(name);
      return logFailure(this.loadAndCall(needs, load));
    });
    // Each promise has its failure caught already, so one broken party can't make this reject or
    // hide the others.
    await Promise.all(loads);
  }

  /**
   * Loads the parties that wait for an answer to the cookie banner. With consent, also loads those that need it;
   * without consent, deletes all cookies.
   */
  async initScripts(): Promise<void> {
    // Started before the consent is read, so these parties don't wait for it.
    const parties = [this.loadParties('answer')];
    // Only the exact value `true` counts as consent. The result is typed `unknown`, and anything
    // else, even a truthy string, leads to the deletion of the cookies.
    if ((await this.isAnalyticEnabled()) === true) parties.push(this.loadParties('consent'));
    else clearAllCookies();
    await Promise.all(parties);
  }

  async isAnalyticEnabled(): Promise<unknown> {
    return consentGiven(localStorage);
  }

  /**
   * This class never emits on the subject itself. Values come from code that receives it through
   * the context, so a subscriber may wait forever if the party isn't configured.
   */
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
    // For example, small without iOS gives `jackpot-video-500.webm`, and large with iOS gives
    // `jackpot-video-1200-ios.mov`.
    const file = `jackpot-video-${small ? '500' : '1200'}${ios ? '-ios.mov' : '.webm'}`;
    const href = `${this.context.parameters.getIcParameterValue('vudo2FaceUrl')}/assets/video/${file}`;
    addElement('head end', 'link', { rel: 'preload', as: 'fetch', href });
  }

  /** Returns a function that loads the party's file and calls its function `name`. */
  private createCall<Setting extends string, File, Name extends keyof File>(
    { needs, file }: OnDemandParty<Setting, File>,
    name: Name,
    { rejects = false } = {},
  ): CallOf<Setting, File[Name]> {
    const call = (...values: never[]) => {
      // The module is fetched inside the callback, because `loadAndCall` runs it only after it has
      // found the settings.
      const done = this.loadAndCall(needs, async () => (await file())[name] as PartyFunction, ...values);
      // Without `rejects`, the promise resolves even after a failure, so a caller can't use it to
      // learn whether the script works. With `rejects`, the caller must handle the error. A
      // missing setting resolves in both cases.
      return rejects ? done : logFailure(done);
    };
    return call as CallOf<Setting, File[Name]>;
  }

  /** Does nothing if a setting is missing. The party's file is not even downloaded then. */
  private async loadAndCall(
    needs: RequiredSettings<string>,
    load: () => Promise<PartyFunction>,
    ...values: never[]
  ): Promise<void> {
    // Read on each call and not cached, so a setting that arrives later takes effect at the next
    // call.
    const settings = this.settingsOf(needs);
    if (!settings) return;
    const partyFunction = await load();
    // The settings are spread last, so one named like a service, such as `api`, would replace it
    // for that party.
    await partyFunction({ ...this.context, ...settings } as never, ...values);
  }

  /**
   * Turns a map of names to setting keys into a map of the same names to their values. Returns
   * `null` if one of the values is missing or empty.
   */
  private settingsOf(needs: RequiredSettings<string>): Record<string, string> | null {
    const { parameters } = this.context;
    const settings = Object.entries(needs).map(
      ([name, setting]) => [name, parameters.getIcParameterValue(setting)] as const,
    );
    // A party that needs no settings gets an empty object and not `null`, because `every` is true
    // for an empty list. It therefore still loads.
    return settings.every((one): one is [string, string] => !!one[1]) ? Object.fromEntries(settings) : null;
  }
}

/** Logs the failure of a party, so that the others still load. */
async function logFailure(party: Promise<void>): Promise<void> {
  try {
    // The `await` matters: if the promise were returned instead, its rejection would pass by the
    // `catch`.
    await party;
  } catch (error) {
    console.warn('A third-party service failed:', error);
  }
}
