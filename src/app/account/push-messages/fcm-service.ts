import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, type Observable, defer, firstValueFrom, map, race, timer } from 'rxjs';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { VudoApi } from '../../core/requests/vudo-api';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { isListed } from '../../offer-data/live/live-listing';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { OfferNavService } from '../../routing/offer-nav-service';
import { type PushData, marketingToast, pushLink } from './push-data';
import { PushNotificationsService, type TappedMessage } from './push-notifications-service';
import { ResultsNotificationUtilsService } from './results-notification-utils-service';
import { requestWebPushToken, webPushOptions } from './web-push-token';

const LOGIN_TOKEN_TIMEOUT = 5000;

/** Handles push messages: tokens, topics, and what opens when the user taps a message. */
@Service()
export class FcmService {
  /** Push token of the browser; `null` until notifications are allowed. */
  webToken: string | null = null;

  private readonly api = inject(VudoApi);
  private readonly settings = inject(AppSettings);
  private readonly utils = inject(UtilsService);
  private readonly push = inject(PushNotificationsService);
  private readonly results = inject(ResultsNotificationUtilsService);
  private readonly userInfo = inject(UserInfoService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly offerNav = inject(OfferNavService);
  private readonly tickets = inject(TicketHelperService);
  private readonly browser = inject(InAppBrowserService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private deviceToken: string | null = null;

  onNotificationsInit(): void {
    if (this.isBrowser()) return this.requestWebToken();
    this.push.init().catch((error) => console.error('Could not enable push messages:', error));
    void this.getTokenAsync();
    this.push.onTappedMessage().subscribe((message) => void this.handleTapped(message));
    this.push.onMessage().subscribe((data) => {
      if (data.notificationType === 'MATCH_RESULTS') void this.results.presentResultsNotification(data);
      if (data.notificationType === 'MARKETING') void this.presentMarketingNotification(data);
    });
  }

  getToken(): string | null {
    return this.isBrowser() ? this.webToken : this.deviceToken;
  }

  /** Waits for the device's push token. Never rejects, but may never resolve if push messages are refused. */
  async getTokenAsync(): Promise<string | null> {
    try {
      this.deviceToken = await this.push.getTokenAsPromise();
      return this.deviceToken;
    } catch (error) {
      console.error('Could not get a push token:', error);
      return null;
    }
  }

  /**
   * Returns the push token to send with a login. If the device has none after 5 seconds, returns `null`, so that
   * the login doesn't have to wait.
   */
  getTokenForLogin(): Promise<string | null> {
    if (this.isBrowser()) return Promise.resolve(this.webToken);
    return firstValueFrom(race(this.getTokenAsync(), timer(LOGIN_TOKEN_TIMEOUT).pipe(map(() => null))));
  }

  setWebToken(token: string | null): void {
    this.webToken = token;
  }

  requestWebTokenObservable(): Observable<string | null> {
    return defer(() => requestWebPushToken(webPushOptions(this.settings.properties)));
  }

  requestWebToken(): void {
    void this.browserToken();
  }

  /**
   * Returns the browser's push token. It is requested on startup; code that needs it before that waits here.
   * Never rejects.
   */
  async browserToken(): Promise<string | null> {
    if (!this.webToken && this.isWebNotificationsEnabled()) {
      try {
        this.setWebToken(await firstValueFrom(this.requestWebTokenObservable()));
      } catch (error) {
        console.error('Could not get a web push token:', error);
      }
    }
    return this.webToken;
  }

  /** Subscribes the device of the app. For a browser, use `subscribeWebTokenToTopics`. */
  async subscribeTopik(topic: string): Promise<void> {
    if (this.isBrowser()) return;
    try {
      console.log('Subscribed to topic. ', await this.push.subscribeToTopic(topic));
    } catch (error) {
      console.error('Could not subscribe to a topic:', error);
      throw error;
    }
  }

  async unsubscribeTopik(topic: string): Promise<void> {
    if (this.isBrowser()) return;
    try {
      await this.push.unsubscribeFromTopic(topic);
    } catch (error) {
      console.error('Could not unsubscribe from a topic:', error);
    }
  }

  subscribeWebTokenToTopics(token: string | null, topics: readonly string[]): Observable<unknown> {
    return this.changeWebTopics('subscribe', token, topics);
  }

  unsubscribeWebTokenFromTopics(token: string | null, topics: readonly string[]): Observable<unknown> {
    return this.changeWebTopics('unsubscribe', token, topics);
  }

  openTicketNotificationModal(ticketUuid: string, isContest = false, ticketStatus?: string): void {
    this.tickets.requestTicketDetails({ ticketUuid, isContest, ticketStatus });
  }

  handleMarketingNotification(data: PushData): void {
    const link = pushLink(data);
    if (link?.view === 'modal') void this.browser.openExternalLinkInModal(link.address);
    if (link?.view === 'browser') this.browser.openExternalLinkInDefaultBrowser(link.address);
    if (link?.view === 'app') void this.router.navigateByUrl(link.address);
  }

  async presentMarketingNotification(data: PushData): Promise<void> {
    const more = {
      text: this.translate.instant('global.more'),
      handler: () => this.handleMarketingNotification(data),
    };
    await this.overlays.toast({
      message: marketingToast(data, this.utils.isPlatformIos()),
      duration: 5000,
      position: 'bottom',
      cssClass: 'toast-add-match-to-ticket',
      buttons: pushLink(data) ? [more] : [],
    });
  }

  isApplication(): boolean {
    return this.utils.isNative();
  }

  isBrowser(): boolean {
    return !this.isApplication();
  }

  isWebNotificationSupported(): boolean {
    if ('Notification' in window) return true;
    console.log('This browser does not support desktop notification');
    return false;
  }

  isWebNotificationsEnabled(): boolean {
    return this.webPermission() === 'granted';
  }

  isNotificationsEnabled(): boolean {
    return this.isApplication() || this.isWebNotificationsEnabled();
  }

  showNotSupportedMessage(): boolean {
    return this.isBrowser() && !this.isWebNotificationSupported();
  }

  showPermissionDeniedMessage(): boolean {
    return this.webPermission() === 'denied';
  }

  showShouldEnableNotificationsMessage(): boolean {
    return this.webPermission() === 'default';
  }

  isNotificationSettingsFormDisabled(): boolean {
    return this.isBrowser() && !this.isWebNotificationsEnabled();
  }

  showMatchResultNotificationIcon(): boolean {
    return this.isApplication() || this.isWebNotificationSupported();
  }

  openNotSupportedAlert(): void {
    this.openAlert(this.translate.instant('notifications.not_supported.message'));
  }

  openPermissionDeniedAlert(): void {
    this.openAlert(this.translate.instant('notifications.permission_denied.message'));
  }

  private webPermission(): NotificationPermission | null {
    return this.isBrowser() && this.isWebNotificationSupported() ? Notification.permission : null;
  }

  private openAlert(message: string): void {
    const header = this.translate.instant('notifications.alert.title');
    void this.overlays.alert({ header, message });
  }

  /** Sends nothing if the browser has no push token. */
  private changeWebTopics(
    change: string,
    token: string | null,
    topics: readonly string[],
  ): Observable<unknown> {
    if (!token) return EMPTY;
    return this.api.post(pathOf`/fcm/${change}.json`, topics, { regToken: token }).pipe(nullIfNoContent);
  }

  private async handleTapped({ actionId, notification: { data } }: TappedMessage): Promise<void> {
    if (actionId !== 'tap') return;
    switch (data.notificationType) {
      case 'MATCH_RESULTS':
        return this.openMatch(data);
      case 'BET':
      case 'PAYOUT':
        return this.openTicket(data);
      case 'MARKETING':
        return this.handleMarketingNotification(data);
    }
  }

  private openMatch(data: PushData): void {
    if (data.changeType === 'URL' && data.link) return this.handleMarketingNotification(data);
    const match = this.live.getLiveHeader(Number(data.matchCode));
    const route =
      match && isListed(match) ? this.offerNav.getLiveSpecialRoute(match) : `/${AppNavigationRoutes.RESULTS}`;
    void this.nav.navigateForward(route);
  }

  /** If no user is logged in, opens the login first. The ticket is only shown to its owner. */
  private async openTicket({ ticketUuid = '', userUuid = '' }: PushData): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    if (user?.uuid === userUuid) return this.openTicketNotificationModal(ticketUuid);
    const path = [ticketUuid, userUuid].map(encodeURIComponent).join('/');
    if (!user) void this.nav.navigateRoot(`/${AppNavigationRoutes.LOGIN}/${path}`);
  }
}
