import { Service, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { answeredWith } from '../../core/requests/answered';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ProvidersService } from '../games/providers-service';
import type { PinPokerDetails } from './poker-details';

/** The money that the user has in the poker room, in the currency's whole units. */
export interface PinPokerBalance {
  /** "PNR" is somebody whom the room does not know yet: he has never opened its client. */
  readonly status: string;
  /** Counts with the status "OK" alone. */
  readonly balance?: number | null;
}

const header = { headers: { 'Content-Type': 'application/json; charset=UTF-8' } };

/** The poker room, with its own wallet, as the platform tells of it; what an answer means is up to the caller. */
@Service()
export class PokerService {
  /** Money is on its way between the wallets, whether or not the popup that has sent it is still open. */
  readonly isMoving = signal(false);

  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private readonly providerService = inject(ProvidersService);

  getPokerBalance(): Observable<{ readonly pinPokerBalance?: PinPokerBalance | null }> {
    return this.api.get('/pokerBalance.json');
  }

  moveToPoker(amount: number): Observable<{ readonly VudoResponse: VudoResponse }> {
    return this.move('/moveToPoker.json', amount);
  }

  moveFromPoker(amount: number): Observable<{ readonly VudoResponse: VudoResponse }> {
    return this.move('/moveFromPoker.json', amount);
  }

  getPinPokerDetails(): Observable<PinPokerDetails> {
    return this.api.get('/pinpoker/details.json');
  }

  /** The platform spells the password's key this way. */
  setExternalPassword(pasword: string, isDeleted: boolean): Observable<unknown> {
    const query = { pasword, deletepass: isDeleted || null };
    return this.api.post('/updateTempExternalPassword.json', '', query, header);
  }

  isPinPokerEnabled(): boolean {
    return (
      this.parameters.isIcParameterOn('enablePinPoker') && this.providerService.isEnableProvider('PINPOKER')
    );
  }

  private move(path: string, amount: number): Observable<{ readonly VudoResponse: VudoResponse }> {
    return this.api
      .post<{ readonly VudoResponse: VudoResponse }>(path, '', { amount }, header)
      .pipe(answeredWith('VudoResponse'));
  }
}
