import { Service, inject } from '@angular/core';
import { PlatformService } from '../../core/device/platform-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { returnAddress } from '../../core/session/return-address';

/** Instant payments begin on a page of the platform itself, outside of the client. */
@Service()
export class SpinePayDepositService {
  private readonly api = inject(VudoApi);
  private readonly platform = inject(PlatformService);

  getActionUrl(): string {
    return this.api.addressOf('/spinePay/transaction/init.html');
  }

  /** The app has no page to return to, and its user no cookie there. */
  createActionUrl(amount: number, userUuid: string): string {
    const query = this.platform.isNative()
      ? `u=${encodeURIComponent(userUuid)}`
      : `backUrl=${encodeURIComponent(returnAddress(location.href))}`;
    return `${this.getActionUrl()}?amount=${amount}&${query}`;
  }
}
