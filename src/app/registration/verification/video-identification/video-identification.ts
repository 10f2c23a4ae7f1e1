import { Component, inject, resource } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { responseOrNull } from '../../../core/session/response-of';
import type { VudoResponse } from '../../../core/session/vudo-response';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { QrCode } from '../../../shared-ui/qr-code/qr-code';
import { type BlinkingSession, BlinkingService } from '../blinking-service';
import { SiteAddress } from '../site-address';

interface ContinuableSession {
  readonly url?: string | null;
  readonly message?: string | null;
}

/** Returns what the user needs to continue a session. A pending session without a message is over. */
export function getContinuableSession(response: VudoResponse<BlinkingSession> | null): ContinuableSession {
  if (response?.vudoResponseStatus !== 'OK') return {};
  const { message, data } = response;
  if (data?.status === 'PENDING') return message ? { message, url: data.url } : {};
  return data?.status === 'COMPLETED' ? {} : { url: data?.url };
}

/**
 * Starts the video identification, which needs the camera of a phone. If that isn't possible, shows how to
 * contact the support.
 */
@Component({
  selector: 'qz-video-identification',
  imports: [LoadingSpinner, QrCode, TranslatePipe],
  templateUrl: './video-identification.html',
  styleUrl: './video-identification.css',
  host: { class: 'qz-steps' },
})
export class VideoIdentification {
  private readonly blinking = inject(BlinkingService);
  private readonly addresses = inject(SiteAddress);
  private readonly browser = inject(InAppBrowserService);
  private readonly parameters = inject(ParameterUtils);

  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly liveChat = this.parameters.getIcParameterValue('live_chat_link');
  protected readonly contacts = {
    email: this.parameters.getIcParameterValue('support_mail') ?? '',
    phoneNum: this.parameters.getIcParameterValue('support_telephone') ?? '',
  };
  protected readonly session = resource({
    loader: async () => {
      const { url, message } = getContinuableSession(
        await responseOrNull(this.blinking.initVerificationBlinking()),
      );
      return { message, address: url && this.addresses.withReturnAddress(url) };
    },
  });

  constructor() {
    // A session that has ended can't be continued, whatever its result.
    this.blinking
      .getBlinkingRegistrationStatusSubject()
      .pipe(
        filter((type) => type === 'ICUSER_IDENTIFICATION_STATUS_CHANGE'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.session.reload());
  }

  protected open(address: string): void {
    this.browser.openExternalLinkInDefaultBrowser(address);
  }
}
