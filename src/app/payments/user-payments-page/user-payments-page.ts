import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Routes, RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { Page } from '../../chrome/page/page';
import { InfoPages } from '../../core/device/info-pages';
import { UtilsService } from '../../core/device/utils-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { SprinklrChatService } from '../../third-party/sprinklr-chat-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { SkinElements } from '../../shared-ui/skin-elements';
import { DEPOSIT_METHODS, WITHDRAWAL_METHODS, availableMethods } from '../payment-methods';

/** Menu of all payment methods for deposits and withdrawals. */
@Component({
  selector: 'qz-user-payments-page',
  imports: [SkinElements, Page, RouterLink, TranslatePipe],
  templateUrl: './user-payments-page.html',
  styleUrl: './user-payments-page.css',
})
export class UserPaymentsPage {
  private readonly parameters = inject(ParameterUtils);
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly info = inject(InfoPages);
  private readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());

  protected readonly addresses = AppNavigationRoutes;
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly showPayoutOptions = signal(false);
  protected readonly methods = computed(() =>
    availableMethods(this.showPayoutOptions() ? WITHDRAWAL_METHODS : DEPOSIT_METHODS, {
      isOn: (name) => this.parameters.isParameterOn(name),
      isVcash: this.parameters.isIcParameterOn('useVcashBranding'),
      country: this.user()?.country,
      tiziCountries: this.parameters.getParameterValue<string>('TIZI_ALLOWED_COUNTRIES')?.split('#') ?? [],
    }),
  );

  protected readonly hasContacts = !inject(UtilsService).isPlatformDesktop();
  protected readonly email = this.parameters.getIcParameterValue('externalLinks.email');
  protected readonly telephone = this.parameters.getIcParameterValue('externalLinks.telephone');
  protected readonly chat = inject(SprinklrChatService);

  protected openContactPage(): void {
    this.info.open('menuLinks.contactLink');
  }

  protected handlePhoneClick(telephone: string): void {
    this.analytics.sendPhoneEvent(telephone);
  }
}

export const UserPaymentsPageModule: Routes = [{ path: '', component: UserPaymentsPage }];
