import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { UpperCasePipe } from '@angular/common';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { Modals } from '../../core/overlays/modals';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Asks the user to verify their identity, which is required for withdrawals. */
@Component({
  selector: 'qz-payment-error-modal',
  imports: [TranslatePipe, UpperCasePipe],
  templateUrl: './payment-error-modal.html',
  styleUrls: ['../payment-page.css', './payment-error-modal.css'],
})
export class PaymentErrorModal {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly modals = inject(Modals);
  private readonly nav = inject(NavController);
  private readonly parameters = inject(ParameterUtils);

  protected readonly supportEmail = this.parameters.getIcParameterValue('support_mail');
  protected readonly supportPhone = this.parameters.getIcParameterValue('support_telephone');

  protected async close(): Promise<void> {
    await this.modals.dismiss();
  }

  protected async openUserVerification(): Promise<void> {
    await this.close();
    await this.nav.navigateForward(`/${AppNavigationRoutes.PROFILE_IDENTITY_VERIFICATION}`);
  }

  protected handleEmailClick(): void {
    if (this.supportEmail) this.analytics.sendEmailEvent(this.supportEmail);
  }

  protected handlePhoneClick(): void {
    if (this.supportPhone) this.analytics.sendPhoneEvent(this.supportPhone);
  }
}
