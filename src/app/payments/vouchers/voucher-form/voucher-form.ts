import { Component, inject, viewChild } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { requireField } from '../../../core/requests/response-operators';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { Captcha } from '../../../third-party/captcha/captcha';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { Deposits } from '../../deposits';
import { TermsConsent } from '../../terms-consent/terms-consent';
import { normalizeCode, normalizeCodeWithDashes } from '../../typed-code';
import type { VoucherKind } from '../vouchers';

const EMPTY = { code: '', pin: '', hasAgreed: false };

/** Form that redeems a voucher. Its page determines the kind. */
@Component({
  selector: 'qz-activate-voucher, qz-activate-xbon-voucher, qz-activate-kliker-voucher, qz-aircash-a-bon',
  imports: [Captcha, FORM_IMPORTS, Page, SendButton, TermsConsent, TranslatePipe],
  templateUrl: './voucher-form.html',
  styleUrls: ['../../payment-page.css', './voucher-form.css'],
})
export class VoucherForm {
  private readonly browser = inject(InAppBrowserService);
  private readonly captcha = viewChild(Captcha);
  private readonly deposits = inject(Deposits);
  private readonly dialogs = inject(UserDialogs);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);

  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
  protected readonly voucher: VoucherKind = inject(ActivatedRoute).snapshot.data['voucher'];
  protected readonly places = this.voucher.places && this.parameters.getIcParameterValue(this.voucher.places);
  protected readonly typed = perUserSignal(() => EMPTY);
  protected readonly form = form(
    this.typed,
    (path) => {
      const { pattern, codeError, hasPin, terms } = this.voucher;
      validate(path.code, ({ value }) =>
        pattern.test(normalizeCode(value())) ? null : { kind: 'code', message: codeError },
      );
      validate(path.pin, ({ value }) =>
        !hasPin || /^\d+$/.test(normalizeCode(value()))
          ? null
          : { kind: 'pin', message: 'activeVoucher.pin_error' },
      );
      validate(path.hasAgreed, ({ value }) =>
        !terms || value()
          ? null
          : { kind: 'terms', message: 'registration.dialog_header.termsAndConditions.label' },
      );
    },
    { submission: this.deposits.submission(() => this.send()) },
  );
  private readonly redeem = this.voucher.redeem();

  protected openPlaces(address: string): void {
    this.browser.openExternalLinkInDefaultBrowser(address);
  }

  private async send(): Promise<void> {
    const captcha = await this.askCaptcha();
    // The form is empty if another user has logged in meanwhile.
    if (captcha === null || this.form().invalid()) return;
    const { code: typedCode, pin: typedPin } = this.typed();
    const code = this.voucher.hasPin ? normalizeCodeWithDashes(typedCode) : normalizeCode(typedCode);
    const pin = normalizeCode(typedPin);
    const request = this.redeem({ code, pin, captcha }).pipe(
      requireField('vudoResponseStatus'),
      map(({ vudoResponseStatus: status, message }) => ({
        isAccepted: status === 'OK',
        isPending: this.voucher.requiresCaptcha && !['OK', 'ERROR'].includes(status),
        message,
      })),
    );
    const captchaTimeout = Number(this.parameters.getIcParameterValue('klikerClientTimeout'));
    const timer = captchaTimeout ? setTimeout(() => this.captcha()?.reset(), captchaTimeout) : undefined;
    if (await this.deposits.send(request)) this.form().reset(EMPTY);
    clearTimeout(timer);
    this.captcha()?.reset();
  }

  /** Returns `null` if the user has not passed the captcha. */
  private async askCaptcha(): Promise<string | null> {
    if (!this.voucher.requiresCaptcha) return '';
    const token = await this.captcha()
      ?.token('registration')
      .catch(() => null);
    if (token) return token;
    await this.dialogs.ask({ message: this.translate.instant('profile_transfer.err_capctha') });
    return null;
  }
}
