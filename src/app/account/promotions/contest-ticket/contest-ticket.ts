import { DatePipe, TitleCasePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { FcmService } from '../../push-messages/fcm-service';
import type { RankEntry } from '../contest-service';

/** A ticket in a contest. A tap opens it. Its rank or round is passed as content. */
@Component({
  selector: 'qz-contest-ticket',
  imports: [DatePipe, NumberFormatPipe, TitleCasePipe],
  template: `
    @let shown = entry();
    <button type="button" [disabled]="!shown.ticketUuid" (click)="open()">
      <ng-content />
      <span class="who">
        <b>{{ name() | titlecase }}</b>
        <small>{{ shown.ticketAddress | titlecase }}</small>
      </span>
      <span class="what">
        <b>{{ shown.rankValue1 | numberFormat }}</b>
        <small>{{ shown.payinTime | date: 'dd.MM. HH:mm' }}</small>
      </span>
      <small class="code">
        {{ shown.ticketCode }}
        @if (shown.cnt) {
          · {{ shown.cnt }}
        }
      </small>
    </button>
  `,
  styleUrl: './contest-ticket.css',
})
export class ContestTicket {
  readonly entry = input.required<RankEntry>();

  private readonly push = inject(FcmService);

  /** For privacy, only the initial of the last name is shown. */
  protected readonly name = computed(() => {
    const { firstname, lastname } = this.entry();
    const initial = lastname && `${lastname[0]}.`;
    return [firstname, initial].filter(Boolean).join(' ');
  });

  protected open(): void {
    const { ticketUuid } = this.entry();
    if (ticketUuid) this.push.openTicketNotificationModal(ticketUuid, true);
  }
}
