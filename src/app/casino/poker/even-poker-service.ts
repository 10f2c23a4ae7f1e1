import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ProvidersService } from '../games/providers-service';

/** The second poker room. Toolbars link to it, but it has no page in this client. */
@Service()
export class EvenPokerService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly providerService = inject(ProvidersService);

  getLobbyState(platform: string): Observable<unknown> {
    return this.api.get('/evenPoker/getLobbyState.json', { platform });
  }

  getUrlWithoutNickname(platform: string): Observable<unknown> {
    return this.api.get('/evenPoker/gameUrlWithoutNickname.json', { platform });
  }

  getActiveTournaments(): Observable<unknown> {
    return this.api.get('/evenPoker/getActiveTournaments.json');
  }

  isEvenPokerEnabled(): boolean {
    return (
      this.parameters.isIcParameterOn('enableEvenPoker') && this.providerService.isEnableProvider('EVENBET')
    );
  }
}
