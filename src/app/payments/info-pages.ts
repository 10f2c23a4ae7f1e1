import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ParameterUtils } from '../core/settings/parameter-utils';

/** The operator's own pages about a way to pay: its terms, its help. An instance parameter holds the address. */
@Service()
export class InfoPages {
  private readonly browser = inject(InAppBrowserService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);

  has(parameter: string): boolean {
    return !!this.parameters.getIcParameterValue(parameter);
  }

  addressOf(parameter: string): string | null {
    const address = this.parameters.getIcParameterValue(parameter);
    return address ? `${address}?lang=${this.translate.getCurrentLang()}` : null;
  }

  open(parameter: string): void {
    const address = this.addressOf(parameter);
    if (address) void this.browser.openExternalLinkInModal(address);
  }
}
