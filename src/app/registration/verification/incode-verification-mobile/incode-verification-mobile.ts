/*
 * Sends the user to the external check for the country they pick, and learns the result from a
 * notification, not from the call that opened the check. `start` and `finish` are therefore
 * independent: the first ends once `open` has settled, the second runs for each result that
 * arrives while the component exists. `loading` disables the picker in between.
 */
import { Component, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type Observable, filter, switchMap } from 'rxjs';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentificationStatus } from '../../../core/user/user-status';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { PageLifecycle } from '../../../shared-ui/page-lifecycle';
import { CountryPicker } from '../country-picker/country-picker';
import { IncodeService } from '../incode-service';
import { ExternalVerification } from '../external-verification';
import { SiteAddress } from '../site-address';
import { VerificationAlert } from '../verification-alert';

/** Asks for the country of the user's documents, starts the identity check, and handles its result. */
@Component({
  selector: 'qz-incode-verification-mobile',
  imports: [CountryPicker, IonSpinner, TranslatePipe],
  template: `
    <p>{{ 'incode.info.message1' | translate: { companyName } }}</p>
    <p>{{ 'incode.info.message2' | translate }}</p>
    <p>{{ 'incode.info.qr_code_1_mob' | translate }}</p>
    <p>{{ 'incode.info.country' | translate }}</p>
    <qz-country-picker [disabled]="loading()" (countryPicked)="start($event)" />
    @if (loading()) {
      <ion-spinner name="dots" [attr.aria-label]="'global.please_wait' | translate" />
    }
  `,
  host: { class: 'qz-steps' },
})
export class IncodeVerificationMobile {
  /**
   * Optional. Without it, `loading` is only reset by `start`.
   */
  readonly lifecycle$ = input<Observable<PageLifecycle>>();

  protected readonly companyName = inject(ParameterUtils).getIcParameterValue('company') ?? '';
  protected readonly loading = signal(false);
  private readonly incode = inject(IncodeService);
  private readonly external = inject(ExternalVerification);
  private readonly addresses = inject(SiteAddress);
  private readonly userInfo = inject(UserInfoService);
  private readonly alerts = inject(VerificationAlert);
  private readonly translate = inject(TranslateService);
  private readonly nav = inject(NavController);

  constructor() {
    // In the app, this page is still open when the user returns from the browser.
    toObservable(this.lifecycle$)
      .pipe(
        filter((lifecycle$) => !!lifecycle$),
        switchMap((lifecycle$) => lifecycle$),
        takeUntilDestroyed(),
      )
      .subscribe((step) => {
        // Entering the page again enables the picker even if `start` is still waiting for `open`.
        // Other steps are ignored.
        if (step === PageLifecycle.WillEnter) this.loading.set(false);
      });
    // The subject belongs to the service and outlives this component. Without
    // `takeUntilDestroyed`, a closed page would still show alerts and navigate.
    this.incode
      .getIncodeIdentificationStatusSubject()
      .pipe(takeUntilDestroyed())
      .subscribe(({ identificationStatus }) => void this.finish(identificationStatus));
  }

  protected async start(country: string): Promise<void> {
    // The picker is only disabled with the next rendering, so a second pick before that is stopped
    // here.
    if (this.loading()) return;
    this.loading.set(true);
    // The country is never `null` here, so the return address is sent along with it.
    await this.external.open(this.incode.initOnboardingSession(country, this.addresses.ofVerification()));
    this.loading.set(false);
  }

  private async finish(status: string | undefined): Promise<void> {
    // Notifications carry the status as text, so the constant is converted before the comparison.
    // Only verified and failed checks arrive, so anything but verified is a failure.
    if (status !== String(IdentificationStatus.VERIFIED)) {
      await this.alerts.show(this.translate.instant('incode.error.identity_not_verified'));
    } else if (await this.userInfo.isRegistrationNotFinished()) {
      // Replaces the history entry, so that going back doesn't lead to the completed check. If the
      // registration is already finished, the user stays on this page.
      await this.nav.navigateForward(`/${AppNavigationRoutes.FINISH_REGISTRATION}`, { replaceUrl: true });
    }
  }
}
