import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FcmService } from '../../../account/push-messages/fcm-service';
import { ResultsNotificationService } from '../../../account/push-messages/results-notification-service';
import { PushPermission } from '../../../account/settings/push-permission';
import { Switch } from '../../../shared-ui/forms/switch';
import type { ITicket, ITicketMatch } from '../played-ticket';

/** Switches push messages with results on and off, for one match or for the whole ticket. */
@Component({
  selector: 'qz-result-switch',
  imports: [Switch, TranslatePipe],
  template: `
    <label>
      @if (match(); as one) {
        <span class="icon-bell icon-default-s" aria-hidden="true"></span>
      } @else {
        {{ 'results.all_results' | translate }}
      }
      <input
        #box
        qzSwitch
        [attr.aria-label]="name()"
        [checked]="isOn()"
        [disabled]="isChanging()"
        (switched)="toggle(box)"
      />
    </label>
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--qz-space-1);
      min-height: var(--qz-touch);
      color: var(--qz-text-soft);
      cursor: pointer;
    }
  `,
})
export class ResultSwitch {
  readonly ticket = input.required<ITicket>();
  /** If missing, the switch is for all matches of the ticket. */
  readonly match = input<ITicketMatch>();

  protected readonly isOn = computed(() => {
    const [ticket, match] = [this.ticket(), this.match()];
    if (!match) return this.results.isFullTicketSubscribedForNotifications(ticket);
    return (
      this.results.isMatchSubscribedForNotifications(ticket, match) ||
      this.results.isMatchScoreTypeSubscribedForNotifications(ticket, match)
    );
  });
  protected readonly name = computed(() => {
    const match = this.match();
    return match ? `${match.home} - ${match.away}` : null;
  });
  /** Disables the switch during a change, because the push service could apply two changes in the wrong order. */
  protected readonly isChanging = signal(false);
  private readonly results = inject(ResultsNotificationService);
  private readonly push = inject(FcmService);
  private readonly permission = inject(PushPermission);

  protected async toggle(box: HTMLInputElement): Promise<void> {
    const isOn = box.checked;
    if (!this.push.isNotificationsEnabled()) {
      if (!isOn) return;
      box.checked = false;
      if (!(await this.permission.request())) return;
      box.checked = true;
    }
    this.isChanging.set(true);
    await this.updateSubscription(isOn);
    this.isChanging.set(false);
    // The change may not have reached the push service.
    box.checked = this.isOn();
  }

  private updateSubscription(isOn: boolean): Promise<void> {
    const [ticket, match] = [this.ticket(), this.match()];
    if (!match) {
      return isOn
        ? this.results.subscribeAllTicketMatchesForNotifications(ticket)
        : this.results.unsubscribeAllTicketMatchesForNotifications(ticket);
    }
    return isOn
      ? this.results.subscribeMatchForNotification(ticket, match)
      : this.results.unsubscribeMatchForNotification(ticket, match);
  }
}
