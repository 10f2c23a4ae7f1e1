import { Service, inject } from '@angular/core';
import { DomainService } from '../settings/domain-service';
import { PlatformRequests } from './platform-requests';

/** The REST API, for texts and results. For the offer, use `OfferApi`. */
@Service()
export class RestApi extends PlatformRequests {
  private readonly domain = inject(DomainService);

  protected base(): string {
    return this.domain.getRestApiAddress();
  }
}
