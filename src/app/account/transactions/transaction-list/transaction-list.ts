import { DatePipe } from '@angular/common';
import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { textOr } from '../../../core/texts/text-or';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { QrCode } from '../../../shared-ui/qr-code/qr-code';
import { LazyListSection } from '../../../shared-ui/lazy-list-section/lazy-list-section';
import { OpenRow } from '../../../tickets/open-row';
import { playedTicketResource } from '../../../tickets/played/played-ticket-resource';
import { PlayedTicketView } from '../../../tickets/played/played-ticket-view/played-ticket-view';
import { ProviderTicket } from '../provider-ticket/provider-ticket';
import { ticketReader } from '../provider-tickets';
import { type UserTransaction, captionOf, getProviderSubType, isIncome, signOf } from '../user-transaction';

/** Number of rows in one `qz-lazy-list-section`, and the height of a row in pixels. */
const ROWS_PER_SECTION = 20;
const ROW_HEIGHT = 55;
/** Types of providers for which the name of the game is shown. */
const NAMED_GAME_TYPES = ['CASINO', 'VIRTUAL', 'RGD_CASINO'];

/** Shows the user's transactions. A tap on a row shows its ticket, game or QR code. */
@Component({
  selector: 'qz-transaction-accordion-list',
  imports: [
    DatePipe,
    EmptyState,
    IonSpinner,
    NumberFormatPipe,
    PlayedTicketView,
    ProviderTicket,
    QrCode,
    LazyListSection,
    TranslatePipe,
  ],
  templateUrl: './transaction-list.html',
  styleUrl: './transaction-list.css',
})
export class TransactionList {
  readonly transactions = input<readonly UserTransaction[] | null>();
  readonly providerMap = input<Readonly<Record<string, string>> | null>();
  readonly ccy = input<string | null>();

  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly groupByProviderSubType = this.parameters.isIcParameterOn('groupByProviderSubType');
  private readonly hasNSoftTickets = !!this.parameters.getIcParameterValue('luckySixTicketDetailsUrl');
  private readonly qrCodeUrl =
    inject(AppSettings).properties?.instanceCode === 'korba' &&
    this.parameters.getParameterValue<string>('RAS_QR_CODE_URL');

  protected readonly sections = computed(() => {
    const rows = (this.transactions() ?? []).map((transaction, index) => this.rowOf(transaction, index));
    return Array.from({ length: Math.ceil(rows.length / ROWS_PER_SECTION) }, (_, i) =>
      rows.slice(i * ROWS_PER_SECTION, (i + 1) * ROWS_PER_SECTION),
    );
  });
  protected readonly rowHeight = ROW_HEIGHT;
  /** Rows are identified by their index, as two transactions can belong to the same ticket. */
  protected readonly open = new OpenRow((index) =>
    playedTicketResource(() => this.transactions()?.[Number(index() ?? -1)]?.ticketUUID),
  );

  constructor() {
    effect(() => {
      this.transactions();
      untracked(() => this.open.close());
    });
  }

  private rowOf(transaction: UserTransaction, index: number) {
    const caption = captionOf(transaction, this.providerMap(), this.groupByProviderSubType);
    const details = this.detailsOf(transaction);
    return {
      uuid: String(index),
      transaction,
      // texts: l_transaction.type.BET l_transaction.type.T application_* provider_*
      caption: caption && `${textOr(this.translate, caption.key, caption.name)}\u00a0- ${caption.code}`,
      isIncome: isIncome(transaction),
      sign: signOf(transaction),
      ...details,
      hasMore: !!transaction.ticketUUID || Object.values(details).some(Boolean),
    };
  }

  /** Returns what an open row shows. If the transaction has a ticket of the platform, it shows only that. */
  private detailsOf(transaction: UserTransaction) {
    const { ticketUUID, rasUuid, provider, applicationName, application } = transaction;
    if (ticketUUID) return { game: null, hasProviderTicket: false, qrCode: null };
    const isNamed = NAMED_GAME_TYPES.includes(getProviderSubType(transaction, this.providerMap()));
    return {
      game: isNamed ? applicationName || application : null,
      hasProviderTicket: !!ticketReader(transaction) && (provider !== 'NS7' || this.hasNSoftTickets),
      qrCode: rasUuid && this.qrCodeUrl ? `${this.qrCodeUrl}qr/${rasUuid}` : null,
    };
  }
}
