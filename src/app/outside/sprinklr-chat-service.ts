import { Service, inject } from '@angular/core';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { command } from './page-elements';

/** The way to a chat with the support: the outside chat, else a link of the operator's. */
@Service()
export class SprinklrChatService {
  private readonly parameters = inject(ParameterUtils);
  private readonly browser = inject(InAppBrowserService);

  isEnabled(): boolean {
    return (
      this.parameters.isIcParameterOn('sprinklr.enabled') &&
      !!this.parameters.getIcParameterValue('sprinklr.appId')
    );
  }

  /** Some way or other leads to a chat. */
  isOffered(): boolean {
    return this.isEnabled() || (this.parameters.isIcParameterOn('showLiveChat') && !!this.link());
  }

  open(): void {
    if (this.isEnabled()) return command('sprChat', 'open');
    const link = this.link();
    if (link) this.browser.openExternalLinkInDefaultBrowser(link);
  }

  close(): void {
    command('sprChat', 'close');
  }

  private link(): string | null | undefined {
    return this.parameters.getIcParameterValue('live_chat_link');
  }
}
