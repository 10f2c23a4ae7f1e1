/*
 * Asks for consent to the operator's terms, requests an address from the platform, and opens it in
 * the default browser. Submitting the form runs `start`, which sends the form's model as it
 * stands. It ends either with the opened address or with an alert that explains the failure.
 */
import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { responseOrNull } from '../../../core/session/response-of';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { ConsentRow } from '../../consent-row/consent-row';
import { RegistrationService } from '../registration-service';

/** Opens the site of the mobile operator, which registers the user with the data that it already has. */
@Component({
  selector: 'qz-telenor-registration',
  imports: [ConsentRow, FORM_IMPORTS, SendButton, TranslatePipe],
  template: `
    <form [formRoot]="form">
      <h2>{{ 'registration_telenor' | translate }}</h2>
      <p>{{ 'registration_telenor_info' | translate }}</p>
      <qz-consent-row
        page="externalLinks.telenorTermsAndConditions"
        [label]="'registration_telenor.terms_and_conditions.label' | translate"
        [formField]="form.termsAndConditions"
      />
      <qz-send-button>{{ 'registration_telenor_quick' | translate }}</qz-send-button>
    </form>
  `,
  styles: `
    h2,
    p {
      margin: 0 0 var(--qz-space-2);
    }

    h2 {
      font-size: var(--qz-text-large);
    }
  `,
})
export class TelenorRegistration {
  private readonly browser = inject(InAppBrowserService);
  private readonly overlays = inject(OverlayService);
  private readonly registration = inject(RegistrationService);
  private readonly translate = inject(TranslateService);

  protected readonly typed = signal({ termsAndConditions: false });
  /**
   * The form has no rule of its own for the consent, so it can be submitted with the box unticked,
   * and `start` then sends `termsAndConditions: false`.
   */
  protected readonly form = form(this.typed, { submission: { action: () => this.start() } });

  /** The platform decides whether the terms must be accepted. */
  private async start(): Promise<void> {
    const response = await responseOrNull(this.registration.initTelenorRegistration(this.typed()));
    // Without a response, the empty object leaves all three names undefined, so the code runs on
    // to the alert instead of throwing.
    const { vudoResponseStatus, message, data } = response ?? {};
    // An OK without an address counts as a failure too, as there is nothing to open.
    if (vudoResponseStatus === 'OK' && data) {
      this.browser.openExternalLinkInDefaultBrowser(data);
      return;
    }
    // The platform's message is shown only with the status ERROR. An empty message, a missing
    // response or an OK without data leads to the general text.
    await this.overlays.alert({
      header: this.translate.instant('registration_telenor.dialog_title'),
      message: (vudoResponseStatus === 'ERROR' && message) || this.translate.instant('global.error'),
    });
  }
}
