import { Component, inject, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { addressInLanguage } from '../../core/texts/address-in-language';
import { storeConsent } from '../../outside/cookie-consent';

/** Asks for the visitor's consent to cookies; stands above the page until it is given. */
@Component({
  selector: 'qz-cookies-consent-modal',
  imports: [TranslatePipe],
  templateUrl: './cookies-consent-modal.html',
  styleUrl: './cookies-consent-modal.css',
})
export class CookiesConsentModal {
  readonly closeModal$ = output<void>();

  protected readonly policyLink = inject(ParameterUtils).getIcParameterValue('externalLinks.cookiesPolicy');
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);

  protected openPolicy(): void {
    const language = this.translate.getCurrentLang() ?? '';
    void this.browser.openExternalLinkInModal(addressInLanguage(this.policyLink ?? '', language));
  }

  protected doConsent(): void {
    try {
      storeConsent(localStorage, new Date());
    } catch (error) {
      console.warn('The consent is not kept on the device', error);
    }
    this.closeModal$.emit();
  }
}
