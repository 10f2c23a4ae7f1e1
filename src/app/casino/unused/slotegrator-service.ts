import { Service, inject } from '@angular/core';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOrNull } from '../../core/session/response-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';

interface TableLimits {
  readonly currency: string;
}

interface SlotegratorLobby {
  readonly isOpen?: boolean;
  readonly lobbyData?: unknown;
  readonly limits?: readonly TableLimits[];
}

type SlotegratorGame = CasinoGame & { lobbyData?: unknown; slotegratorLimits?: TableLimits };

const FORM = { headers: { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' } };

/** Loads the available games of one provider, and their limits. */
@Service()
export class SlotegratorService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);

  getSlotegratorLobby({ gameId }: CasinoGame): Promise<SlotegratorLobby | null> {
    return responseOrNull(this.api.get<SlotegratorLobby>('/casino/slotegrator/lobby.json', { gameId }, FORM));
  }

  async getSlotegratorGames(): Promise<Readonly<Record<string, unknown>>> {
    const games = this.api.get<{ readonly gamesMap?: Readonly<Record<string, unknown>> }>(
      '/casino/slotegrator/games.json',
      {},
      FORM,
    );
    return (await responseOrNull(games))?.gamesMap ?? {};
  }

  /** Stores the limits in the user's currency in the game. Rejects if its table is closed. */
  async handleSlotegratorGameLogin(game: SlotegratorGame, check: boolean): Promise<{ lobby: boolean }> {
    if (!check) return { lobby: false };
    const lobby = await this.getSlotegratorLobby(game);
    const currency = convertCurrency(this.parameters.getParameterValue<string>('B_VALUTA') ?? '');
    game.lobbyData = lobby?.lobbyData;
    game.slotegratorLimits = lobby?.limits?.find((limits) => limits.currency === currency);
    if (lobby && !lobby.isOpen) return Promise.reject({ errorCode: 'NOT_AVAILABLE' });
    return { lobby: !!game.slotegratorLimits };
  }
}
