import { DatePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FcmService } from '../../../account/push-messages/fcm-service';
import { Modals } from '../../../core/overlays/modals';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import type { JackpotWinnerRow } from '../jackpot-service';

@Component({
  selector: 'qz-jackpot-winners-modal',
  imports: [CurrencyFormatPipe, DatePipe, ModalHeader, TranslatePipe],
  template: `
    <qz-modal-header [title]="'jackpot.title_mobile' | translate" (closed)="dismissModal()" />
    <p>{{ amount() | currencyFormat }}</p>
    <ul>
      @for (row of winners(); track row) {
        <li>
          <button type="button" (click)="openTicketStatus(row.winningTicketUuid)">
            <span class="line">
              <span>{{ getJackpotWinnerInfo(row) }}</span>
              <strong>{{ row.nextValue | currencyFormat }}</strong>
            </span>
            <small class="line">
              <span>{{ row.winningTicketCode }}</span>
              <span>{{ row.winningDate | date: 'dd.MM. HH:mm' }}</span>
            </small>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: './jackpot-winners-modal.css',
})
export class JackpotWinnersModal {
  readonly winners = input<readonly JackpotWinnerRow[]>([]);
  readonly amount = input<number>();

  private readonly modals = inject(Modals);
  private readonly push = inject(FcmService);

  protected getJackpotWinnerInfo({ firstname, locationAdress }: JackpotWinnerRow): string {
    return firstname || locationAdress || '';
  }

  /** Opens the ticket on top of this dialog, which stays open. */
  protected openTicketStatus(ticketUuid: string): void {
    this.push.openTicketNotificationModal(ticketUuid, true, 'jackpot');
  }

  protected dismissModal(): void {
    void this.modals.dismiss(undefined, undefined, 'jackpotWinnersModal');
  }
}
