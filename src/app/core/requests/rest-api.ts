import { Service, inject } from '@angular/core';
import { DomainService } from '../settings/domain-service';
import { PlatformRequests } from './platform-requests';

/** The REST interface, which holds the texts and the results; the offer is asked for with `OfferApi`. */
@Service()
export class RestApi extends PlatformRequests {
  private readonly domain = inject(DomainService);

  protected base(): string {
    return this.domain.getRestApiAddress();
  }
}
