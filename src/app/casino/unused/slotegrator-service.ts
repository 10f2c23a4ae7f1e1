import { Service, inject } from '@angular/core';
import { VudoApi } from '../../core/requests/vudo-api';
import { answerOrNull } from '../../core/session/answer-of';
import { convertCurrency } from '../../core/settings/convert-currency';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';
import type { LobbyCasinoGame } from '../lobbies/lobby';

interface TableLimits {
  readonly currency: string;
}

interface SlotegratorLobby {
  readonly isOpen?: boolean;
  readonly lobbyData?: unknown;
  readonly limits?: readonly TableLimits[];
}

type SlotegratorGame = CasinoGame & { lobbyData?: unknown; slotegratorLimits?: TableLimits };

const PROVIDER = 'SLOTGRATOR';
const FORM = { headers: { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' } };

/** Which games of one provider can be played, and at which limits. */
@Service()
export class SlotegratorService {
  private readonly api = inject(VudoApi);
  private readonly parameters = inject(ParameterUtils);
  private slotegratorGames: Readonly<Record<string, unknown>> = {};

  getSlotegratorLobby({ gameId }: CasinoGame): Promise<SlotegratorLobby | null> {
    return answerOrNull(this.api.get<SlotegratorLobby>('/casino/slotegrator/lobby.json', { gameId }, FORM));
  }

  async getSlotegratorGames(): Promise<Readonly<Record<string, unknown>>> {
    const games = this.api.get<{ readonly gamesMap?: Readonly<Record<string, unknown>> }>(
      '/casino/slotegrator/games.json',
      {},
      FORM,
    );
    return (await answerOrNull(games))?.gamesMap ?? {};
  }

  async populateSlotegratorGames(): Promise<void> {
    this.slotegratorGames = await this.getSlotegratorGames();
  }

  isSlotegratorGamesEmpty(): boolean {
    return !Object.keys(this.slotegratorGames).length;
  }

  /** As long as nothing is known, every game is. */
  isSlotegratorGameAvailable(gameId: string): boolean {
    return this.isSlotegratorGamesEmpty() || !!this.slotegratorGames[gameId];
  }

  hasSlotegratorLobby({ gameId, provider }: CasinoGame): boolean {
    return provider === PROVIDER && !!this.slotegratorGames[gameId];
  }

  filterSlotegratorILobbyGames(games: readonly LobbyCasinoGame[]): LobbyCasinoGame[] {
    return games.filter(({ casinoGame }) => this.filterSlotegratorCasinoGames([casinoGame]).length);
  }

  /** Without those of the provider's that can't be played. */
  filterSlotegratorCasinoGames(games: readonly CasinoGame[]): CasinoGame[] {
    return games.filter(
      ({ gameId, provider }) => provider !== PROVIDER || this.isSlotegratorGameAvailable(gameId),
    );
  }

  /** Writes the limits in the user's currency onto the game; rejects while its table is closed. */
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
