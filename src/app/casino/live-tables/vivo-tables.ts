import { Service, inject } from '@angular/core';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOrNull } from '../../core/session/response-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import { CacheRegistrationService } from '../../core/session/cache-registration-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame, VivoTableLimit } from '../games/casino-game';

/** An open table with one of its limits. */
interface VivoTable extends VivoTableLimit {
  readonly gameName: string;
  readonly tableId: string | number;
}

const LIFETIME = 15_000;
/** Studios whose games are integrated through the same provider, but have no tables. */
const STUDIOS = ['SPINOMENAL', 'BETSOFT', 'TOM HORN', 'PLATIPUS'];

/** Returns whether a game is played at a table with a choice of limits. */
export const hasTableLimits = ({ provider, gameProducer }: CasinoGame) =>
  provider === 'VIVO_GAMES' && !STUDIOS.includes(gameProducer ?? '');

/** The open tables of one provider of live games. */
@Service()
export class VivoTables {
  private readonly api = inject(VudoApi);
  private readonly authState = inject(AuthStateService);
  private readonly cache = inject(CacheRegistrationService);
  private readonly parameters = inject(ParameterUtils);

  /**
   * Returns the tables by game, table and limit. `gameName` takes several names, joined by ";". The map is empty
   * if the request fails.
   */
  async getVivoLiveTablesGames(
    gameName: string,
    operatorId: string | null | undefined,
  ): Promise<Map<string, VivoTable>> {
    const isUser = this.authState.isAuthenticated();
    const playerCcy = isUser ? this.parameters.getParameterValue<string>('B_VALUTA') : 'EUR';
    const query = { gameName, operatorId, playerCcy };
    this.cache.addToCache(this.api.addressOf('/vivo/tables.json', query), LIFETIME);
    const response = await responseOrNull(
      this.api.get<{ readonly activeTables?: Readonly<Record<string, VivoTable>> }>(
        '/vivo/tables.json',
        query,
      ),
    );
    const tables = Object.values(response?.activeTables ?? {});
    return new Map(tables.map((table) => [`${table.gameName}_${table.tableId}_${table.limitID}`, table]));
  }

  async limitsOf({ gameId }: CasinoGame): Promise<readonly VivoTableLimit[]> {
    const operator = this.parameters.getIcParameterValue('vivoGamesOperatorId');
    const tables = await this.getVivoLiveTablesGames('Baccarat;Blackjack;Roulette', operator);
    return [...tables.values()].filter(({ tableId }) => `VG_${tableId}` === gameId);
  }
}
