import { Injector, Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject, concatMap, merge } from 'rxjs';
import { BalanceSeeding } from '../account/user/balance-seeding';
import {
  type ExpressTicketAlertMessage,
  type TicketAlertMessage,
  TicketHelperService,
} from '../core/hubs/ticket-alerts';
import { Modals } from '../core/overlays/modals';
import { OverlayService } from '../core/overlays/overlay-service';
import { CurrencyFormatPipe } from '../core/pipes/currency-format-pipe';
import type { VudoResponse } from '../core/session/vudo-response';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { UserInfoService } from '../core/user/user-info-service';
import { AppNavigationRoutes } from '../routing/named-routes';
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
  /** Left out, the money of the ticket is shown; the empty text hides it. */
  readonly ticketStatus?: string;
}

/** A dialog that ends by its own buttons and clocks alone. */
const HELD_OPEN = {
  showBackdrop: false,
  backdropDismiss: false,
  keyboardClose: false,
  canDismiss: true,
  cssClass: 'ticket-popup-modal',
};

/** Turns what the ticket flows publish into alerts, dialogs, overlays and navigation. */
@Service()
export class TicketHandlerService {
  private readonly tickets = inject(TicketService);
  private readonly authorisation = inject(TicketAuthHelperService);
  private readonly cashOut = inject(PrepayoutHelperService);
  private readonly hub = inject(TicketHelperService);
  private readonly overlays = inject(OverlayService);
  private readonly modals = inject(Modals);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly balances = inject(BalanceSeeding);
  private readonly translate = inject(TranslateService);
  private readonly money = inject(CurrencyFormatPipe);
  private readonly injector = inject(Injector);

  private readonly acceptedTickets = new Subject<string>();
  private readonly loaders: HTMLIonLoadingElement[] = [];
  /** Whoever taps twice is asked once. */
  private cashOutQuestion: Promise<void> | null = null;
  /**
   * The last alert and the slip over the page: each waits until the other has gone. Both give the focus back to
   * where it was, and one that opens too early would catch it.
   */
  private alertGone: Promise<unknown> = Promise.resolve();
  private slipGone: Promise<unknown> = Promise.resolve();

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
    // One after the other: a loader that ends before it stands would stay for good.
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
      this.moveMenu(command),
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
    const { PlayedTicketModal } = await import('./played/played-ticket-modal/played-ticket-modal');
    const componentProps = { ticketUuid, isContest, ticketStatus };
    await this.present({ component: PlayedTicketModal, componentProps, cssClass: 'custom-modal' });
  }

  async openShareTicketModal({ code, status }: ITicket): Promise<void> {
    const user = await this.userInfo.getIUserInfo();
    const { ShareTicketModal } = await import('./sharing/share-ticket-modal/share-ticket-modal');
    const componentProps = { ticketCode: code, ticketStatus: status ?? 0, userId: user?.code };
    await this.present({ component: ShareTicketModal, componentProps, cssClass: 'share-open-ticket-modal' });
  }

  /** The uuid of each ticket just accepted, whose results the user may want to hear of. */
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
      this.cashOut.submitPrePayoutAlertHandlerInvoke({ ticketUuid, proposedCashout, prepaymentToken });
    };
    const alert = await this.overlays.alert({
      header: this.translate.instant('ticket.prepayout.take'),
      message: `${this.translate.instant('prepayout.question')} ${this.money.transform(proposedCashout)}`,
      buttons: [
        { text: this.translate.instant('global.ok'), handler: confirm },
        { text: this.translate.instant('global.close'), role: 'cancel' },
      ],
    });
    // While it leaves, the next question may already come.
    await alert.onWillDismiss();
    // Nothing is under way: what the user is told of this ticket is shown again.
    if (!isConfirmed) this.hub.ticketAlertHandlerInvoke();
  }

  private async offerCashOut(request: PrepayoutModalRequest): Promise<void> {
    const { TicketPrepayment } = await import('./cash-out/ticket-prepayment/ticket-prepayment');
    const modal = await this.present({
      component: TicketPrepayment,
      componentProps: { ...request },
      ...HELD_OPEN,
    });
    const { data } = await modal.onDidDismiss<Partial<VudoResponse>>();
    this.cashOut.ticketPrepayoutModalHandlerInvoke({ data, ticketUuid: request.ticketUuid });
  }

  private async showChangedTicket({ ticketUuid, isBetBuilder }: TicketAuthModalRequest): Promise<void> {
    const { TicketAuth } = await import('./authorisation/ticket-auth/ticket-auth');
    const modal = await this.present({ component: TicketAuth, componentProps: { ticketUuid }, ...HELD_OPEN });
    const { data } = await modal.onDidDismiss<Partial<VudoResponse>>();
    this.authorisation.ticketAuthModalHandlerInvoke({ dataReturned: { data }, isBetBuilder, ticketUuid });
  }

  private async showLoading(request: LoadingRequest): Promise<void> {
    if (!request.status) return this.dismissLoading();
    const { message } = request;
    this.loaders.push(await this.overlays.loading({ message, spinner: 'crescent' }));
  }

  private async dismissLoading(): Promise<void> {
    await this.loaders.pop()?.dismiss();
  }

  private async showAlert(alert: TicketAlertMessage): Promise<void> {
    const { title, message, alertMark, alertButtons, prePayout } = alert;
    const ticket = alert.ticket as ITicket | null | undefined;
    // A ticket that was paid in has emptied its own slip.
    if (alertMark === 'success' && prePayout) this.tickets.newTicket();
    // Money has moved, and the push channel may be dead without anybody knowing.
    if (alertMark === 'success') this.balances.initBalance();
    // What is not known yet is still to be told.
    if (alertMark === 'warning') this.hub.ticketAlertHandlerInvoke();
    const share = {
      text: this.translate.instant('share.button.open.ticket'),
      handler: () => {
        void this.openShareTicketModal(ticket!);
        this.moveMenu({ menuId: 'ticketMenu', type: 'close' });
      },
    };
    const isShared =
      this.parameters.isIcParameterOn('enableTicketVelora') &&
      !!ticket &&
      this.visibleTiketVeloraShareButton(ticket);
    const mark = alertMark ? `<div class="alert-mark alert-${alertMark}"></div>` : '';
    // The last one is the main one: what closes the alert comes before what leads to another bet.
    const [main = 'OK', ...others] = alertButtons ?? [];
    await this.slipGone;
    const shown = await this.overlays.alert({
      header: title,
      message: mark + message,
      buttons: [...others, ...(isShared ? [share] : []), main],
    });
    this.alertGone = shown.onDidDismiss();
    void this.alertGone.then(() => this.hub.ticketAlertHandlerInvoke());
    await this.dismissLoading();
  }

  private async showExpressTicket(message: ExpressTicketAlertMessage): Promise<void> {
    const { ExpressTicketModal } = await import('./express/express-ticket-modal/express-ticket-modal');
    const modal = await this.present({
      component: ExpressTicketModal,
      componentProps: {
        title: message.title,
        confirmMessage: message.confirmMessageTranslation,
        confirmCode: message.confirmCodeTranslation,
        confirmInfo: message.confirmInfoTranslation,
        ticketCode: message.ticketCode,
      },
      cssClass: 'custom-modal',
    });
    await modal.onDidDismiss();
    this.hub.expressTicketAlertHandlerInvoke();
  }

  private async present(options: Parameters<Modals['create']>[0]): Promise<HTMLIonModalElement> {
    await this.slipGone;
    const modal = await this.modals.create(options);
    await modal.present();
    return modal;
  }

  private navigate({ route, type }: NavigationCommand): void {
    void this.nav.navigateForward(type === 'bank-payin' ? `/${AppNavigationRoutes.USER_PAYMENTS}` : route);
  }

  /** On the desktop the slip is no menu, and nothing moves. */
  private moveMenu({ menuId, type }: MenuCommand): void {
    if (type === 'close') this.slipGone = this.menus.close(menuId);
    else void this.alertGone.then(() => this.menus.toggle(menuId));
  }
}
