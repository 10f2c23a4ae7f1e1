/*
 * Finds the address of a page by the name of its parameter, passes it through `addressInLanguage`
 * with the current language, and opens it in the modal.
 */
import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from './in-app-browser-service';
import { ParameterUtils } from '../settings/parameter-utils';
import { addressInLanguage } from '../texts/address-in-language';

/** The operator's own pages, such as the terms and the help. The address of each is an instance parameter. */
@Service()
export class InfoPages {
  private readonly browser = inject(InAppBrowserService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);

  has(parameter: string): boolean {
    // An empty address counts as no page.
    return !!this.parameters.getIcParameterValue(parameter);
  }

  /**
   * The language is read on each call, so an address obtained earlier doesn't follow a change of
   * language.
   */
  addressOf(parameter: string): string | null {
    const address = this.parameters.getIcParameterValue(parameter);
    return address ? addressInLanguage(address, this.translate.getCurrentLang() ?? '') : null;
  }

  open(parameter: string): void {
    const address = this.addressOf(parameter);
    // Without an address, nothing opens and the caller isn't told.
    if (address) void this.browser.openExternalLinkInModal(address);
  }
}
