/*
 * Connects the page's affiliate tracker with the registration of a new user. `setPostAffTracker`
 * has to succeed first: it stores the affiliate and the campaign and then announces that the
 * tracker is ready. `sendPostAffTrackerRegistrationAction` later builds an action from these
 * stored values, informs the advertiser and registers the action. Failures of the tracker or the
 * advertiser end as warnings and don't reach the caller.
 */
import { HttpBackend, HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { type Observable, Subject } from 'rxjs';
import { responseOf } from '../core/session/response-of';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { affiliateActionCode, affiliateRegistrationId, fillPostback } from './affiliate-codes';
import { pageGlobals, callSafely } from './page-elements';

const ACCOUNT = 'default1';
const RETRY_DELAY = 2000;
/**
 * Limits how long the registration can be held up, because `register` waits for the advertiser.
 */
const POSTBACK_TIMEOUT = 10000;

interface TrackerAction {
  setData1(value: string): void;
  setCampaignID(value: string | null): void;
  setAffiliateID(value: string): void;
}

/**
 * The part of the library that is used here. The page's global is cast to it without a check at
 * run time.
 */
interface Tracker {
  setAccountId(id: string): void;
  track(): void;
  createAction(name: string): TrackerAction;
  register(): void;
}

/** Credits a new user to the affiliate whose link brought them here. */
@Service()
export class PostafftrackerService {
  /** Skips the interceptors: the advertiser must not get the session or the client's own parameters. */
  private readonly http = new HttpClient(inject(HttpBackend));
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  /**
   * Doesn't replay: whoever subscribes after the set-up hears nothing until the next one.
   */
  private readonly affiliateTrackerInitialized = new Subject<boolean>();
  private affiliateId: string | null = null;
  private campaignId: string | null = null;
  private registrationId: string | null = null;

  /** If the tracker's library is not loaded yet, tries once more after a delay. */
  setPostAffTracker(
    affiliateId: string | null,
    campaignId: string | null,
    enabled: boolean,
    suffix?: string,
  ): void {
    // Keeps the arguments for the retry. `setUp` looks for the library again and does nothing if
    // it is still missing.
    const attempt = () => this.setUp(affiliateId, campaignId, enabled, suffix);
    if (tracker()) attempt();
    else if (this.settings.properties?.['postaffiliateproSrc']) setTimeout(attempt, RETRY_DELAY);
  }

  /**
   * `affiliateId` only decides whether to report. The action is credited to the id stored by
   * `setUp`.
   */
  async sendPostAffTrackerRegistrationAction(
    orderId: string | null,
    affiliateId: string | null | undefined,
    uid: unknown,
  ): Promise<void> {
    const library = tracker();
    if (!affiliateId || !library || !this.affiliateId || orderId === null) return;
    const template = this.settings.properties?.['postaffiliateproAdvertiserPostback'] as string | undefined;
    try {
      const action = library.createAction(this.getActionName('Registration'));
      action.setData1(orderId);
      action.setCampaignID(this.campaignId);
      action.setAffiliateID(this.affiliateId);
      // `postBack` handles its own errors, so `register` follows even if the advertiser fails or
      // stays silent.
      if (uid && template) await this.postBack(fillPostback(template, String(uid), orderId));
      library.register();
    } catch (error) {
      console.warn('Could not report the registration to the affiliate program:', error);
    }
  }

  getNetreferId(): string | null {
    return this.registrationId;
  }

  getAffiliateTrackerInitialized(): Observable<boolean> {
    return this.affiliateTrackerInitialized.asObservable();
  }

  getActionName(action: string): string {
    // With the codes `Registration@REG1`, `Registration` becomes `REG1`. An action without a code
    // keeps its own name.
    return affiliateActionCode(
      this.parameters.getParameterValue('POST_AFFILIATE_PRO_ACTION_CODES_TOKEN'),
      action,
    );
  }

  private setUp(
    affiliateId: string | null,
    campaignId: string | null,
    enabled: boolean,
    suffix?: string,
  ): void {
    const library = tracker();
    // Leaves the values of an earlier set-up as they are and emits nothing.
    if (!enabled || !library || !affiliateId) return;
    this.affiliateId = affiliateId;
    this.campaignId = campaignId;
    // Keep the affiliate even if the visit can't be recorded.
    callSafely('PostAffTracker', () => {
      library.setAccountId(ACCOUNT);
      library.track();
    });
    this.registrationId = affiliateRegistrationId(
      this.parameters.getIcParameterValue('merchant_id'),
      affiliateId,
      suffix,
    );
    // Comes last, so that a subscriber can already read the new id from `getNetreferId`.
    this.affiliateTrackerInitialized.next(true);
  }

  private async postBack(address: string): Promise<void> {
    try {
      // Read as text, because a reply such as `OK` is not JSON and would otherwise count as an
      // error.
      await responseOf(this.http.get(address, { responseType: 'text' }), POSTBACK_TIMEOUT);
    } catch {
      console.warn('Post affiliate partial success');
    }
  }
}

/**
 * Looked up on each use, because the library's script can add the global long after this service
 * was created.
 */
function tracker(): Tracker | undefined {
  return pageGlobals()['PostAffTracker'] as Tracker | undefined;
}
