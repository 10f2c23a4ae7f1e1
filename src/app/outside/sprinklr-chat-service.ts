import { Service, inject } from '@angular/core';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { command, defineCommandQueue } from './page-elements';

/** The ways to a chat with the support: the outside chat, and a link of the operator's. */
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

  isLinked(): boolean {
    return this.parameters.isIcParameterOn('showLiveChat') && !!this.link();
  }

  /** The outside chat; where there is none, the link. */
  open(): void {
    if (!this.isEnabled()) return this.openLink();
    // It is among the last things that a start brings: an early tap waits for it.
    defineCommandQueue('sprChat', 'q');
    command('sprChat', 'open');
  }

  openLink(): void {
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
