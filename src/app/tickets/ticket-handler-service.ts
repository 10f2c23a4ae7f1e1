import { Injector, Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, concatMap, delay, merge } from 'rxjs';
import { BalanceLoader } from '../account/user/balance-loader';
import {
  type ExpressTicketAlertMessage,
  type TicketAlertButton,
  type TicketAlertMessage,
  TicketHelperService,
} from '../core/hubs/ticket-helper-service';
import { OverlayService } from '../core/overlays/overlay-service';
import { CurrencyFormatPipe } from '../core/pipes/currency-format-pipe';
import type { VudoResponse } from '../core/session/vudo-response';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { nextDifferentUser } from '../core/user/user-changes';
import { UserInfoService } from '../core/user/user-info-service';
import { AppNavigationRoutes } from '../routing/named-routes';
import { UserDialogs } from '../shared-ui/user-dialogs';
import {
  type TicketAuthModalRequest,
  TicketAuthHelperService,
} from './authorisation/ticket-auth-helper-service';
import {
  type PrepayoutAlertRequest,
  type PrepayoutModalRequest,
  PrepayoutHelperService,
} from './cash-out/prepayout-helper-service';
import type { ITicket } from './played/played-ticket';
import { isWithinCommunityLimits } from './sharing/community-limits';
import type { LoadingRequest, MenuCommand, NavigationCommand } from './ticket-events';
import { TicketService } from './ticket-service';
import { TicketSystemService } from './ticket-system-service';

export interface TicketDetailsOptions {
  readonly isContest?: boolean;
  /** If missing, the amounts of the ticket are shown. An empty string hides them. */
  readonly ticketStatus?: string;
}

/** Options of a dialog that closes only through its own buttons and timers. */
const PERSISTENT_MODAL = {
  showBackdrop: false,
  backdropDismiss: false,
  keyboardClose: false,
  canDismiss: true,
  cssClass: 'ticket-popup-modal',
};

/**
 * Time in milliseconds in which a tap beside an alert does not close it. The pay button was there, and an impatient
 * second tap on it would close the result of the bet unread.
 */
const BACKDROP_DELAY = 1000;

/** Turns the events of the ticket services into alerts, dialogs, loading overlays and navigation. */
@Service()
export class TicketHandlerService {
  private readonly tickets = inject(TicketService);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly cashOut = inject(PrepayoutHelperService);
  private readonly hub = inject(TicketHelperService);
  private readonly overlays = inject(OverlayService);
  private readonly dialogs = inject(UserDialogs);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly balances = inject(BalanceLoader);
  private readonly translate = inject(TranslateService);
  private readonly money = inject(CurrencyFormatPipe);
  private readonly injector = inject(Injector);

  private readonly acceptedTickets = new Subject<string>();
  private readonly loaders: HTMLIonLoadingElement[] = [];
  /** Makes sure that a double tap opens only one question. */
  private cashOutQuestion: Promise<void> | null = null;
  /**
   * Resolve when the last alert and the slip menu have closed. Each opens only after the other has closed: both
   * return the focus when they close, and an overlay that opens too early would get it.
   */
  private alertClosed: Promise<unknown> = Promise.resolve();
  private slipMenuClosed: Promise<unknown> = Promise.resolve();

  init(): void {
    this.injector.get(TicketSystemService).hitsCheckSubjectSubscribe().subscribe();
    this.cashOut.submitPrePayoutAlertSubjectSubscribe().subscribe((request) => {
      this.cashOutQuestion ??= this.confirmCashOut(request).finally(() => (this.cashOutQuestion = null));
    });
    this.cashOut.ticketPrepayoutModalSubscribe().subscribe((request) => void this.offerCashOut(request));
    this.tickets.setDefaultHitsLogic(false);
    this.authorisation
      .ticketAuthModalSubscribe()
      .subscribe((request) => void this.showChangedTicket(request));
    // Handle them one by one: a loading overlay that is dismissed before it is shown would never close.
    merge(
      this.cashOut.loadingSubscribe(),
      this.tickets.loadingSubscribe(),
      this.authorisation.loadingSubscribe(),
    )
      .pipe(concatMap((request) => this.showLoading(request)))
      .subscribe();
    this.hub.ticketAlertSubscribe().subscribe((message) => void this.showAlert(message));
    this.hub.expressTicketAlertSubscribe().subscribe((message) => void this.showExpressTicket(message));
    this.tickets.navigateSubscribe().subscribe((command) => this.navigate(command));
    merge(this.tickets.menuSubscribe(), this.authorisation.menuSubscribe()).subscribe((command) =>
      this.handleMenuCommand(command),
    );
    this.tickets
      .resultNotificationSubscribe()
      .subscribe(({ currentTicketUuid }) => this.acceptedTickets.next(currentTicketUuid));
    this.hub
      .getTicketDetailsRequests()
      .subscribe(({ ticketUuid, ...options }) => void this.openTicketDetails(ticketUuid, options));
  }

  async openTicketDetails(
    ticketUuid: string,
    { isContest = false, ticketStatus }: TicketDetailsOptions = { ticketStatus: '' },
  ): Promise<void> {
    await this.open(`ticket-${ticketUuid}`, async () => {
      const { PlayedTicketModal } = await import('bundles/tickets');
      const componentProps = { ticketUuid, isContest, ticketStatus };
      return { component: PlayedTicketModal, componentProps, cssClass: 'custom-modal' };
    });
  }

  async openShareTicketModal({ code, status }: ITicket): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    await this.open('share-ticket', async () => {
      const { ShareTicketModal } = await import('bundles/tickets');
      const componentProps = { ticketCode: code, ticketStatus: status ?? 0, userId: user?.code };
      return { component: ShareTicketModal, componentProps, cssClass: 'share-open-ticket-modal' };
    });
  }

  /** Emits the uuid of each accepted ticket, to subscribe the user to its results. */
  getTicketForResNotifications(): Observable<string> {
    return this.acceptedTickets.asObservable();
  }

  visibleTiketVeloraShareButton(ticket: ITicket): boolean {
    return isWithinCommunityLimits(ticket, this.parameters);
  }

  private async confirmCashOut({ ticketUuid, proposedCashout, prepaymentToken }: PrepayoutAlertRequest) {
    let isConfirmed = false;
    const confirm = () => {
      isConfirmed = true;
      void this.cashOut.submitPrePayoutAlertHandlerInvoke({ ticketUuid, proposedCashout, prepaymentToken });
    };
    const question = this.overlays.alert({
      header: this.translate.instant('ticket.prepayout.take'),
      message: proposedCashout
        ? `${this.translate.instant('prepayout.question')} ${this.money.transform(proposedCashout)}`
        : this.translate.instant('prepayout.on_request'),
      buttons: [
        { text: this.translate.instant('global.ok'), handler: confirm },
        { text: this.translate.instant('global.close'), role: 'cancel' },
      ],
    });
    const alert = await this.closeOnUserChange(question);
    // The next question can already open while this one closes.
    await alert.onWillDismiss();
    // No cash-out was requested, so toasts about this ticket can be shown again.
    if (!isConfirmed) this.hub.ticketAlertHandlerInvoke();
  }

  private async offerCashOut(request: PrepayoutModalRequest): Promise<void> {
    const { ticketUuid } = request;
    const user = this.userInfo.iUserInfoData.value?.uuid;
    const modal = await this.open(`cash-out-${ticketUuid}`, async () => {
      const { TicketPrepayment } = await import('bundles/tickets');
      return { component: TicketPrepayment, componentProps: { ...request }, ...PERSISTENT_MODAL };
    });
    // Already open: the platform has sent the notification twice.
    if (!modal) return;
    const { data } = await modal.onDidDismiss<Partial<VudoResponse>>();
    // Ignore the result if another user is logged in by now.
    if (this.userInfo.iUserInfoData.value?.uuid !== user) return;
    this.cashOut.ticketPrepayoutModalHandlerInvoke({ data, ticketUuid });
  }

  private async showChangedTicket({ ticketUuid, isBetBuilder }: TicketAuthModalRequest): Promise<void> {
    const modal = await this.open(`changed-ticket-${ticketUuid}`, async () => {
      const { TicketAuth } = await import('bundles/tickets');
      return { component: TicketAuth, componentProps: { ticketUuid }, ...PERSISTENT_MODAL };
    });
    const data = (await modal?.onDidDismiss<Partial<VudoResponse>>())?.data;
    this.authorisation.ticketAuthModalHandlerInvoke({ dataReturned: { data }, isBetBuilder, ticketUuid });
  }

  private async showLoading(request: LoadingRequest): Promise<void> {
    if (!request.status) return this.dismissLoading();
    const { message } = request;
    this.loaders.push(await this.closeOnUserChange(this.overlays.loading({ message, spinner: 'crescent' })));
  }

  private async dismissLoading(): Promise<void> {
    await this.loaders.pop()?.dismiss();
  }

  private async showAlert(alert: TicketAlertMessage): Promise<void> {
    const { title, message, alertMark, alertButtons, prePayout, ticket } = alert;
    // The slip is cleared after every success. Only a pay-in does this itself, for the draft that it came from.
    if (alertMark === 'success' && prePayout) this.tickets.newTicket();
    // The balance has changed, and the push connection can be dead without being noticed.
    if (alertMark === 'success') this.balances.initBalance();
    // The result is still unknown, so a toast must be able to report it.
    if (alertMark === 'warning') this.hub.ticketAlertHandlerInvoke();
    const mark = alertMark ? `<div class="alert-mark alert-${alertMark}"></div>` : '';
    // The last button is the primary one. It should close the alert, not start another bet.
    const [main = 'OK', ...others] = alertButtons ?? [];
    await this.slipMenuClosed;
    const openingAlert = this.overlays.alert({
      header: title,
      message: mark + message,
      buttons: [...others, ...this.shareButtons(ticket as ITicket | null | undefined), main],
      backdropDismiss: false,
    });
    const openAlert = await this.closeOnUserChange(openingAlert);
    setTimeout(() => (openAlert.backdropDismiss = true), BACKDROP_DELAY);
    this.alertClosed = openAlert.onDidDismiss();
    void this.alertClosed.then(() => this.hub.ticketAlertHandlerInvoke());
    await this.dismissLoading();
  }

  /** Returns a button that shares the ticket in the community, or none if the community does not accept it. */
  private shareButtons(ticket: ITicket | null | undefined): TicketAlertButton[] {
    const isEnabled = this.parameters.isIcParameterOn('enableTicketVelora');
    if (!isEnabled || !ticket || !this.visibleTiketVeloraShareButton(ticket)) return [];
    const handler = () => {
      void this.openShareTicketModal(ticket);
      this.handleMenuCommand({ menuId: 'ticketMenu', type: 'close' });
    };
    return [{ text: this.translate.instant('share.button.open.ticket'), handler }];
  }

  private async showExpressTicket(message: ExpressTicketAlertMessage): Promise<void> {
    const modal = await this.open('express-ticket', async () => {
      const { ExpressTicketModal } = await import('bundles/tickets');
      const componentProps = {
        title: message.title,
        confirmMessage: message.confirmMessageTranslation,
        confirmCode: message.confirmCodeTranslation,
        confirmInfo: message.confirmInfoTranslation,
        ticketCode: message.ticketCode,
      };
      return { component: ExpressTicketModal, componentProps, cssClass: 'custom-modal' };
    });
    await modal?.onDidDismiss();
    this.hub.expressTicketAlertHandlerInvoke();
  }

  private async open(...dialog: Parameters<UserDialogs['open']>): Promise<HTMLIonModalElement | null> {
    await this.slipMenuClosed;
    return this.dialogs.open(...dialog);
  }

  /**
   * Closes the overlay if another user logs in, possibly in another tab. It stays open if the session just ends.
   */
  private async closeOnUserChange<T extends HTMLIonAlertElement | HTMLIonLoadingElement>(
    opening: Promise<T>,
  ): Promise<T> {
    const replaced = nextDifferentUser(this.userInfo.iUserInfoData);
    const overlay = await opening;
    // Wait, so that the code that opened the overlay can first listen for its end.
    const subscription = replaced.pipe(delay(0)).subscribe(() => void overlay.dismiss());
    void overlay.onDidDismiss().then(() => subscription.unsubscribe());
    return overlay;
  }

  private navigate({ route, type }: NavigationCommand): void {
    void this.nav.navigateForward(type === 'bank-payin' ? `/${AppNavigationRoutes.USER_PAYMENTS}` : route);
  }

  /** On the desktop the slip is not a menu, so nothing happens. */
  private handleMenuCommand({ menuId, type }: MenuCommand): void {
    if (type === 'close') this.slipMenuClosed = this.menus.close(menuId);
    else void this.alertClosed.then(() => this.menus.toggle(menuId));
  }
}
