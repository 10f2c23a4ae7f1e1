import { Service, inject } from '@angular/core';
import { PlatformService } from '../../core/device/platform-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { returnAddress } from '../../core/session/return-address';

/** Instant payments start on a page of the platform, outside this client. */
@Service()
export class SpinePayDepositService {
  private readonly api = inject(VudoApi);
  private readonly platform = inject(PlatformService);

  getActionUrl(): string {
    return this.api.addressOf('/spinePay/transaction/init.html');
  }

  /** The app sends the user's id, because it has no page to return to and no session cookie on that page. */
  createActionUrl(amount: number, userUuid: string): string {
    const query = this.platform.isNative()
      ? `u=${encodeURIComponent(userUuid)}`
      : `backUrl=${encodeURIComponent(returnAddress(location.href))}`;
    return `${this.getActionUrl()}?amount=${amount}&${query}`;
  }
}
