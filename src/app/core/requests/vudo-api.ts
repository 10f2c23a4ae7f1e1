import { Service, inject } from '@angular/core';
import { DomainService } from '../settings/domain-service';
import { PlatformRequests } from './platform-requests';

/** The platform's web application, which handles nearly all requests. */
@Service()
export class VudoApi extends PlatformRequests {
  private readonly domain = inject(DomainService);

  protected base(): string {
    return this.domain.getAddress();
  }
}
