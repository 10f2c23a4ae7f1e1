import { formatDate } from '@angular/common';
import { Component, DOCUMENT, inject } from '@angular/core';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { fromEvent } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { responseOrNull } from '../../../core/session/response-of';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { SelfExclude } from '../self-exclude/self-exclude';
import { type LimitGroup, type LimitPeriod, UserLimitsService } from '../user-limits-service';

const GROUPS = [
  { group: 'deposite', text: 'profile_limits.deposite', info: 'profile_limits.deposite_info' },
  { group: 'betting', text: 'profile_limits.betting', info: 'profile_limits.betting_info' },
  { group: 'losses', text: 'profile_limits.losses', info: 'profile_limits.losses_info' },
] as const;

const PERIODS = [
  { period: 'DAY', text: 'profile_limits.daily' },
  { period: 'WEEK', text: 'profile_limits.weekly' },
  { period: 'MONTH', text: 'profile_limits.monthly' },
] as const;

/** Shows the limits that the user has set, with a button to change each of them, and the self-exclusion. */
@Component({
  selector: 'qz-user-limits-page',
  imports: [Failure, LoadingSpinner, SkinElements, NumberFormatPipe, Page, SelfExclude, TranslatePipe],
  templateUrl: './user-limits-page.html',
  styleUrl: './user-limits-page.css',
})
export class UserLimitsPage {
  private readonly limits = inject(UserLimitsService);
  private readonly dialogs = inject(UserDialogs);

  protected readonly groups = GROUPS;
  protected readonly periods = PERIODS;
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly selfExcludeEnable = inject(ParameterUtils).isIcParameterOn('self_exclude_enable');
  protected readonly currency = inject(AppSettings).ccyForDisplay;
  protected readonly response = rxResource({ stream: () => this.limits.getLimits() });

  constructor() {
    // Meanwhile a limit may have been changed in another tab, or a new one may have taken effect.
    fromEvent(inject(DOCUMENT), 'visibilitychange')
      .pipe(takeUntilDestroyed())
      .subscribe(() => void responseOrNull(this.limits.getLimits()));
  }

  protected limitOf(group: LimitGroup, period: LimitPeriod) {
    return this.limits.limits()[group]?.[period];
  }

  protected startOf(time: number): string {
    return formatDate(time, 'HH:mm dd.MM.yyyy', 'en-US');
  }

  protected async change(group: LimitGroup, period: LimitPeriod): Promise<void> {
    await this.dialogs.open('limitsModal', async () => {
      const { UserLimitsModal } = await import('bundles/account');
      const componentProps = { group, period };
      return { component: UserLimitsModal, componentProps, cssClass: 'custom-modal limits-modal' };
    });
  }
}

export const UserLimitsPageModule: Routes = [{ path: '', component: UserLimitsPage }];
