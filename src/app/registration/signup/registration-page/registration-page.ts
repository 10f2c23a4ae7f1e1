import { Component, inject, signal, viewChild } from '@angular/core';
import { form, minLength, pattern, required } from '@angular/forms/signals';
import { ActivatedRoute, type Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { interval, take, takeUntil } from 'rxjs';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { CasinoService } from '../../../casino/external-sites/casino-service';
import { Page } from '../../../chrome/page/page';
import { PlatformService } from '../../../core/device/platform-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { responseOf } from '../../../core/session/response-of';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import type { IUserForm } from '../../../core/user/user-form';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { Captcha } from '../../../third-party/captcha/captcha';
import { PostafftrackerService } from '../../../third-party/postafftracker-service';
import { ScriptLoaderService } from '../../../third-party/script-loader-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { ConsentRow } from '../../consent-row/consent-row';
import { Drafts } from '../../drafts';
import { FormValidators } from '../../validators/form-validators';
import { EmailInput } from '../email-input';
import { RegistrationService } from '../registration-service';
import { TelenorRegistration } from '../telenor-registration/telenor-registration';

/** Latin letters, including those of the languages in the operators' countries. */
const NAME = /^[a-zA-ZČĆĐŠŽčćđšž ]+$/;
const EMAIL = /^(?:[^<>()[\]\\.,;:@"\sA-Z]+(?:\.[^<>()[\]\\.,;:@"\sA-Z]+)*|".+")@(?:[a-z\d-]+\.)+[a-z]{2,}$/;

/** The affiliate tracker may not be loaded yet, so it is called again every 200 ms, up to 20 times. */
const TRACKER_CALLS = { every: 200, times: 20 };

const EMPTY_FORM = {
  firstname: '',
  lastname: '',
  email: '',
  reEmail: '',
  password: '',
  rePassword: '',
  termsAndConditions: false,
  privacy: false,
  notMinor: false,
};

/** The first step of the registration. The user then gets an e-mail with a link that activates the account. */
@Component({
  selector: 'qz-registration-page',
  imports: [
    Captcha,
    ConsentRow,
    EmailInput,
    FORM_IMPORTS,
    SkinElements,
    Page,
    SendButton,
    TelenorRegistration,
    TranslatePipe,
  ],
  templateUrl: './registration-page.html',
  styleUrl: '../../registration-card.css',
})
export class RegistrationPage {
  private readonly analytics = inject(GoogleAnalyticsService);
  private readonly casino = inject(CasinoService);
  private readonly nav = inject(NavController);
  private readonly overlays = inject(OverlayService);
  private readonly parameters = inject(ParameterUtils);
  private readonly registration = inject(RegistrationService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly tracker = inject(PostafftrackerService);
  private readonly translate = inject(TranslateService);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly affiliate = this.query.get('a_aid');
  private readonly isWebSite = !inject(PlatformService).isNative();
  private readonly captcha = viewChild(Captcha);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly hasCaptcha = this.parameters.isIcParameterOn('enableRecaptchaForRegistration');
  protected readonly hasTelenor = this.parameters.isIcParameterOn('enableTelenorRegistration');
  protected readonly showTerms = this.parameters.isIcParameterOn('showTermsAndPrivacy');
  protected readonly hasNoResponse = signal(false);
  protected readonly typed = inject(Drafts).of('registration', EMPTY_FORM);
  protected readonly form = form(
    this.typed,
    (path) => {
      for (const name of [path.firstname, path.lastname]) {
        FormValidators.noWhitespaceValidator(name);
        pattern(name, NAME, { message: 'registration.name.letters' });
      }
      for (const email of [path.email, path.reEmail]) {
        required(email, { message: 'register.err_username_is_null' });
        pattern(email, EMAIL, { message: 'register.err_email_is_null' });
      }
      FormValidators.emailAvailableValidator(path.email, this.registration);
      FormValidators.emailMatchValidator(path.email, path.reEmail);

      required(path.password, { message: 'form.required' });
      required(path.rePassword, { message: 'form.required' });
      FormValidators.passwordFormatValidator(path.password, this.registration);
      FormValidators.passwordMatchValidator(path.password, path.rePassword);
      minLength(path.rePassword, 6, { message: 'registration.dialog_header.pas' });

      required(path.notMinor);
      if (this.showTerms) required(path.termsAndConditions);
    },
    { submission: { action: () => this.register() } },
  );

  constructor() {
    if (this.affiliate) this.creditAffiliate(this.affiliate);
  }

  private creditAffiliate(affiliate: string): void {
    interval(TRACKER_CALLS.every)
      .pipe(take(TRACKER_CALLS.times), takeUntil(this.tracker.getAffiliateTrackerInitialized()))
      .subscribe(() => this.tracker.setPostAffTracker(affiliate, null, this.isWebSite));
  }

  private async register(): Promise<void> {
    this.hasNoResponse.set(false);
    try {
      const captcha = await this.captcha()?.token('registration');
      if (this.hasCaptcha && !captcha) {
        await this.showAlert(this.translate.instant('profile_transfer.err_capctha'));
        return;
      }
      const response = await responseOf(
        this.registration.saveRegistrationFormFirstStep(this.userForm(), captcha),
      );
      this.captcha()?.reset();
      const isRegistered = response.vudoResponseStatus === 'OK';
      if (isRegistered) this.reportRegistration(response.data?.userUuid ?? null);
      await this.showAlert(response.message, isRegistered ? () => void this.returnHome() : undefined);
    } catch (error) {
      console.warn('Could not send the registration:', error);
      this.hasNoResponse.set(true);
    }
  }

  private userForm(): IUserForm {
    const { termsAndConditions, privacy, ...typed } = this.typed();
    // Don't send consents that the user wasn't asked for.
    const consents = this.showTerms ? { termsAndConditions, privacy } : {};
    return { ...typed, ...consents, netreferId: this.tracker.getNetreferId() };
  }

  private reportRegistration(userUuid: string | null): void {
    void this.tracker.sendPostAffTrackerRegistrationAction(userUuid, this.affiliate, this.isWebSite);
    void this.scripts.loadGoogleTagRegistration();
    void this.scripts.loadFBPixelRegistrationStart();
    const redirectParams = this.query.get('redirectParams');
    if (this.query.get('redirectTo') && redirectParams) void this.casino.openVorivCasino(redirectParams);
    this.analytics.sendRegistrationWithStepEvent('step_1');
  }

  /** Replaces the page in the history, so that the user can't go back to the finished form. */
  private async returnHome(): Promise<void> {
    await this.nav.navigateBack(this.home, { replaceUrl: true });
    this.form().reset(EMPTY_FORM);
  }

  private async showAlert(subHeader: string | null | undefined, onConfirm?: () => void): Promise<void> {
    const header = this.translate.instant('registration.dialog_title');
    await this.overlays.alert({ header, subHeader: subHeader ?? undefined, onConfirm });
  }
}

export const RegistrationPageModule: Routes = [{ path: '', component: RegistrationPage }];
