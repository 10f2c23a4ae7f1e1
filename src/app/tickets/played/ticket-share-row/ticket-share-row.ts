import { Component, computed, inject, input, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { CommunityAlert } from '../../sharing/community-alert';
import { isWithinCommunityLimits } from '../../sharing/community-limits';
import { type CommunityOutcome, refusalOf } from '../../sharing/community-outcomes';
import { SocialSharingService } from '../../sharing/social-sharing-service';
import { TicketVeloraSharingService } from '../../sharing/ticket-velora-sharing-service';
import { TicketHandlerService } from '../../ticket-handler-service';
import type { ITicket } from '../played-ticket';

const OPEN = 0;
const WON = 1;
const REFUSED = 2;

/** Buttons that share a ticket: in the community, or as a link on social networks. */
@Component({
  selector: 'qz-ticket-share-row',
  imports: [IonSpinner, TranslatePipe],
  templateUrl: './ticket-share-row.html',
  styleUrl: './ticket-share-row.css',
})
export class TicketShareRow {
  readonly ticket = input.required<ITicket>();
  readonly isExpress = input(false);
  readonly isContest = input(false);

  protected readonly loading = signal(false);
  /** Text key and CSS class of the community's button, or `null` if the community does not accept the ticket. */
  protected readonly communityButton = computed(() => {
    const { freeBet, ticketType, ticketStatus, status, winExtraType } = this.ticket();
    const isShareable =
      this.isAuthenticated &&
      this.parameters.isIcParameterOn('enableTicketVelora') &&
      !freeBet &&
      ticketType !== 'KBET' &&
      ticketStatus !== REFUSED &&
      isWithinCommunityLimits(this.ticket(), this.parameters);
    if (!isShareable) return null;
    if (status === OPEN) return ['share.button.open.ticket', 'open'] as const;
    if (status !== WON || this.loading()) return null;
    if (!winExtraType) return ['share.button.won.ticket', 'won'] as const;
    return winExtraType === 'PB' ? (['share.button.stative.ticket', 'cashback'] as const) : null;
  });
  protected readonly social = inject(SocialSharingService);
  private readonly isAuthenticated = inject(AuthStateService).isAuthenticated();
  private readonly parameters = inject(ParameterUtils);
  private readonly userInfo = inject(UserInfoService);
  private readonly community = inject(TicketVeloraSharingService);
  private readonly handler = inject(TicketHandlerService);
  private readonly alert = inject(CommunityAlert);

  protected link(): string {
    const page = this.isExpress() ? 'xticketStatusShareLink' : 'ticketStatusShareLink';
    return `${this.parameters.getIcParameterValue(page) ?? ''}${this.ticket().uuid}`;
  }

  protected async shareWithCommunity(): Promise<void> {
    const ticket = this.ticket();
    if (ticket.status === OPEN) return this.handler.openShareTicketModal(ticket);
    this.loading.set(true);
    const { code, status, winExtraType } = ticket;
    const user = await this.userInfo.getIUserInfo().catch(() => null);
    this.community.shareTicket(user?.code, code ?? '', status ?? 0, winExtraType).subscribe({
      next: (response) => this.showOutcome(response?.message === 'success' ? 'success' : null),
      error: ({ error }) => this.showOutcome(refusalOf(error)),
    });
  }

  private showOutcome(outcome: CommunityOutcome | null): void {
    this.loading.set(false);
    if (outcome) this.alert.show(outcome);
  }
}
