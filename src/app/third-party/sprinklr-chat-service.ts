import { Service, inject } from '@angular/core';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { command, defineCommandQueue } from './page-elements';

/** Opens a chat with customer support: a third-party chat, or a link that the operator has set. */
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

  hasLink(): boolean {
    return this.parameters.isIcParameterOn('showLiveChat') && !!this.link();
  }

  /** Opens the third-party chat, or the link if that chat is disabled. */
  open(): void {
    if (!this.isEnabled()) return this.openLink();
    // The chat's script is among the last to load. Queue the command in case it is not there yet.
    defineCommandQueue('sprChat', { queueKey: 'q' });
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
