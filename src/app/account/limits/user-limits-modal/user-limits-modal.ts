import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { form, required, validate } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { UserRequests } from '../../../core/session/user-requests';
import { AppSettings } from '../../../core/settings/app-settings';
import { AmountInput } from '../../../shared-ui/forms/amount-input';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { type LimitGroup, type LimitPeriod, UserLimitsService } from '../user-limits-service';

/** Dialog for changing one limit. The platform decides whether and from when the new limit applies. */
@Component({
  selector: 'qz-user-limits-modal',
  imports: [AmountInput, FORM_IMPORTS, ModalHeader, SendButton, TranslatePipe],
  templateUrl: './user-limits-modal.html',
  styleUrl: './user-limits-modal.css',
})
export class UserLimitsModal {
  readonly group = input.required<LimitGroup>();
  readonly period = input.required<LimitPeriod>();

  private readonly limits = inject(UserLimitsService);
  private readonly dialogs = inject(UserDialogs);
  private readonly translate = inject(TranslateService);
  private readonly userRequests = inject(UserRequests);

  protected readonly currency = inject(AppSettings).ccyForDisplay;
  private readonly limit = computed(() => this.limits.limits()[this.group()]?.[this.period()]?.value ?? null);
  protected readonly typed = linkedSignal(() => ({ newLimit: this.limit() }));
  protected readonly form = form(
    this.typed,
    (path) => {
      required(path.newLimit, { message: 'global.limits' });
      // Limits are rounded down to whole amounts, so less than 1 would become a limit of 0.
      validate(path.newLimit, ({ value }) =>
        value() !== null && value()! < 1 ? { kind: 'zero', message: 'global.limits_zero' } : undefined,
      );
    },
    { submission: { action: () => this.save() } },
  );

  protected close(): void {
    void this.dialogs.close('limitsModal');
  }

  private async save(): Promise<void> {
    const value = Math.floor(this.typed().newLimit!);
    const change = this.limits.saveLimits(this.period(), this.group(), value);
    const response = await this.userRequests.responseFor(change);
    if (response === undefined) return;
    // If the response was lost, the new limit may still have been saved. Load the limits again.
    if (!response && (await this.userRequests.responseFor(this.limits.getLimits())) === undefined) return;
    await this.dialogs.ask({
      header: this.translate.instant('limits.dialog_header'),
      message: response ? (response.message ?? '') : this.translate.instant('global.error'),
    });
    if (response) this.close();
  }
}
