import { DatePipe } from '@angular/common';
import { Component, booleanAttribute, computed, inject, input, resource } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { FcmService } from '../../../account/push-messages/fcm-service';
import { hasPendingResults, matchesOf } from '../../../account/push-messages/result-topics';
import { ResultsNotificationService } from '../../../account/push-messages/results-notification-service';
import { ShareService } from '../../../core/device/share-service';
import { Modals } from '../../../core/overlays/modals';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Barcode } from '../../../shared-ui/barcode/barcode';
import { TicketService } from '../../ticket-service';
import { CashOutCard } from '../cash-out-card/cash-out-card';
import type { ITicket } from '../played-ticket';
import { PlayedMatch } from '../played-match/played-match';
import { ResultSwitch } from '../result-switch/result-switch';
import { TicketAmounts } from '../ticket-amounts/ticket-amounts';
import { type TicketChangeText, changesBetween } from '../ticket-changes';
import { TicketShareRow } from '../ticket-share-row/ticket-share-row';
import { shownSpecial } from '../tip-special';

const NOTIFICATIONS_MODAL = 'notificationsModal';

/** CSS classes and text key by `pTicketStatusSort`. */
const STATES = [
  ['icon-status odd-status-unknown', 'ticket.tp-0'],
  ['icon-status odd-status-loss', 'ticket.tp-1'],
  ['icon-status odd-status-win', 'ticket.tp-2'],
  ['icon-status odd-status-win', 'ticket.tp-3'],
  ['icon-status odd-status-win', 'ticket.tp-4'],
  ['icon-status odd-status-canceled', 'ticket.tp-5'],
  ['icon-status odd-status-loss', 'ticket.tp-6'],
] as const;

/** A ticket that was paid in: the results of its tips, its amounts and the actions that are possible. */
@Component({
  selector: 'qz-played-ticket',
  imports: [
    Barcode,
    CashOutCard,
    DatePipe,
    PlayedMatch,
    ResultSwitch,
    TicketAmounts,
    TicketShareRow,
    TranslatePipe,
  ],
  templateUrl: './played-ticket-view.html',
  styleUrl: './played-ticket-view.css',
})
export class PlayedTicketView {
  readonly ticket = input<ITicket | null>();
  /** The same ticket with an operator's changes. If set, it is shown instead, and the changes are highlighted. */
  readonly ticketAuth = input<ITicket | null>();
  /** If missing or "false", the amounts are shown. "true" and "jackpot" also hide the switches for results. */
  readonly ticketStatus = input<string>();
  readonly page = input<string>();
  readonly isAuth = input(false);
  readonly ticketScanned = input(false);
  readonly isExpress = input(false);
  readonly isContest = input(false);
  /** In a dialog that waits for an answer: hides actions that would leave the dialog. */
  readonly isAsking = input(false, { transform: booleanAttribute });

  protected readonly shownTicket = computed(() => (this.changes() ? this.ticketAuth() : this.ticket()));
  protected readonly changes = computed(() => {
    const [played, changed] = [this.ticket(), this.ticketAuth()];
    return played && changed ? changesBetween(played, changed) : null;
  });
  protected readonly state = computed(() => STATES[this.shownTicket()?.pTicketStatusSort ?? -1]);
  protected readonly showsMoney = computed(
    () => !this.isExpress() && ['false', undefined, null].includes(this.ticketStatus()),
  );
  protected readonly canCopy = computed(() => {
    const ticket = this.shownTicket();
    return !this.isContest() && !this.isAsking() && !!ticket && this.tickets.checkTicketForCopy(ticket);
  });
  protected readonly hasResultSwitches = computed(
    () =>
      this.results.isResultsNotificationEnabled() &&
      this.push.showMatchResultNotificationIcon() &&
      !this.isExpress() &&
      !['true', 'jackpot'].includes(this.ticketStatus() ?? ''),
  );
  protected readonly hasResultsToCome = hasPendingResults;
  protected readonly isWaitingForResults = computed(() =>
    matchesOf(this.shownTicket() ?? {}).some(hasPendingResults),
  );
  protected readonly changeTexts = computed(() => this.listChanges());
  protected readonly nativeCanShare = resource({
    loader: async () => {
      try {
        return await this.sharing.canShare();
      } catch (error) {
        console.warn('You app is not shared, reason: ', error);
        return false;
      }
    },
    defaultValue: false,
  });
  private readonly parameters = inject(ParameterUtils);
  protected readonly hasBarcode = this.parameters.isIcParameterOn('enableBarcodeExpressTicket');
  private readonly tickets = inject(TicketService);
  private readonly results = inject(ResultsNotificationService);
  private readonly push = inject(FcmService);
  private readonly sharing = inject(ShareService);
  private readonly viewType = inject(ViewTypeService);
  private readonly menus = inject(MenuController);
  private readonly nav = inject(NavController);
  private readonly modals = inject(Modals);
  private readonly translate = inject(TranslateService);

  protected async copy(ticket: ITicket): Promise<void> {
    this.tickets.copyTicketFromITicket(ticket);
    // The ticket may be in a dialog, which may be on top of the notifications dialog. Both return the focus when
    // they close. If the slip opened before that, its pay button would get the focus.
    const ids = [undefined, NOTIFICATIONS_MODAL];
    await Promise.allSettled(ids.map((id) => this.modals.dismiss(undefined, undefined, id)));
    if (this.viewType.isViewTypeMobile()) void this.menus.open('ticketMenu');
    else void this.nav.navigateBack(`/${AppNavigationRoutes.HOME}`);
  }

  protected async share({ uuid }: ITicket): Promise<void> {
    const page = this.parameters.getIcParameterValue('ticketStatusShareLink') ?? '';
    try {
      if (!(await this.sharing.canShare())) return;
      await this.sharing.shareUrl(`${page}${uuid}?lang=${this.translate.getCurrentLang()}`);
    } catch (error) {
      console.warn('You app is not shared, reason: ', error);
    }
  }

  private listChanges(): readonly TicketChangeText[] {
    const [changes, ticket] = [this.changes(), this.shownTicket()];
    if (!changes || !ticket) return [];
    const isTranslated = !!this.parameters.getParameterValue('USE_PREMATCH_TRANSLATIONS_FOR_LIVE');
    const tips = matchesOf(ticket).flatMap((match) =>
      (match.ticketStatusTipType ?? []).map((tip) => ({ match, tip })),
    );
    const lines: readonly (readonly [boolean, TicketChangeText])[] = [
      [tips.some(({ match, tip }) => changes.isOddChanged(match, tip)), 'ticket.authTicket.odd_change'],
      [
        tips.some(
          ({ match, tip }) => shownSpecial(tip, isTranslated) && changes.isSpecialChanged(match, tip),
        ),
        'ticket.authTicket.special_change',
      ],
      [this.showsMoney() && changes.isStakeChanged, 'ticket.authTicket.payin_change'],
      [changes.isMatchCountChanged, 'ticket.authTicket.match_size_change'],
    ];
    return lines.filter(([isChanged]) => isChanged).map(([, text]) => text);
  }
}
