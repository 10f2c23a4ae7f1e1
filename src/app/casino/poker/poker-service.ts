import { Service, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { requireField } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ProvidersService } from '../games/providers-service';
import type { PinPokerDetails } from './poker-details';

/** The user's money in the poker room, in whole units of the currency. */
export interface PinPokerBalance {
  /** "PNR" means that the room does not know the user yet, because they have never opened it. */
  readonly status: string;
  /** Only valid with the status "OK". */
  readonly balance?: number | null;
}

const header = { headers: { 'Content-Type': 'application/json; charset=UTF-8' } };

/** Requests for the poker room, which has a wallet of its own. The caller interprets the responses. */
@Service()
export class PokerService {
  /** `true` while money is being transferred, even if the dialog that started it is closed. */
  readonly isTransferring = signal(false);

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

  /** The platform requires this spelling of the parameter. */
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
      .pipe(requireField('VudoResponse'));
  }
}
