import { Service, inject } from '@angular/core';
import { DomainService } from '../settings/domain-service';
import { PlatformRequests } from './platform-requests';

/** The platform's web application, which answers nearly every request. */
@Service()
export class VudoApi extends PlatformRequests {
  private readonly domain = inject(DomainService);

  protected base(): string {
    return this.domain.getAddress();
  }
}
