import { Service, inject } from '@angular/core';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';
import { VivoTables, hasTableLimits } from '../live-tables/vivo-tables';
import type { LobbyCasinoGame } from '../lobbies/lobby';
import { casinoGameSorter, entryKey } from '../lobbies/room-games';
import { SlotegratorService } from './slotegrator-service';

/** Which of a provider's games have a demo for logged-in users. */
interface DemoAvailability {
  readonly shouldEnable: boolean;
  /** With `shouldEnable`, only these games have a demo, otherwise all except these. If empty, all have one. */
  readonly gameMap: ReadonlySet<string>;
}

const TABLES = 'Baccarat;Blackjack;Roulette;Poker';
const isSlotegrator = ({ provider }: CasinoGame) => provider === 'SLOTGRATOR';

/** Checks which games are available: demos, the games of one provider, and live tables. */
@Service()
export class GameAvailabilityService {
  availableDemoMap: ReadonlyMap<string, DemoAvailability> = new Map();
  slotegratorGames: Readonly<Record<string, unknown>> = {};

  private readonly authState = inject(AuthStateService);
  private readonly parameters = inject(ParameterUtils);
  private readonly slotegrator = inject(SlotegratorService);
  private readonly tables = inject(VivoTables);

  /** Format: "EGT:true:101,102;PRAG:false:7". EGT has only these two demos, PRAG has all except this one. */
  setupAvailableDemoMap(): void {
    const text = this.parameters.getIcParameterValue('demoVirtualProvider') ?? '';
    const entries = text.split(';').filter(Boolean);
    this.availableDemoMap = new Map(
      entries.map((entry) => {
        const [provider, flag, gids] = entry.split(':');
        const gameMap = new Set(gids?.split(',').filter(Boolean));
        return [provider!, { shouldEnable: !flag || flag === 'true', gameMap }];
      }),
    );
  }

  gameHasDemo({ gid, provider }: CasinoGame): boolean {
    const listed = this.availableDemoMap.get(provider);
    if (!this.authState.isAuthenticated() || !listed?.gameMap.size) return true;
    return listed.gameMap.has(String(gid)) === listed.shouldEnable;
  }

  async populateSlotegratorGames(): Promise<void> {
    this.slotegratorGames = await this.slotegrator.getSlotegratorGames();
  }

  isSlotegratorGamesEmpty(): boolean {
    return !Object.keys(this.slotegratorGames).length;
  }

  /** Without a list, all games are available. */
  isSlotegratorGameAvailable(gameId: string): boolean {
    return this.isSlotegratorGamesEmpty() || this.isListed(gameId);
  }

  hasSlotegratorLobby(game: CasinoGame): boolean {
    return isSlotegrator(game) && this.isListed(game.gameId);
  }

  filterSlotegratorILobbyGames(games: readonly LobbyCasinoGame[]): LobbyCasinoGame[] {
    return games.filter(({ casinoGame }) => this.isOffered(casinoGame));
  }

  filterSlotegratorCasinoGames(games: readonly CasinoGame[]): CasinoGame[] {
    return games.filter((game) => this.isOffered(game));
  }

  /** Adds the stake limits to games that are played at tables, and removes closed tables. */
  async setVivoLimits(games: ReadonlyMap<string, LobbyCasinoGame>): Promise<LobbyCasinoGame[]> {
    const entries = [...games.values()];
    const isTable = ({ casinoGame }: LobbyCasinoGame) =>
      hasTableLimits(casinoGame) && casinoGame.gameId.startsWith('VG_');
    if (!entries.some(isTable)) return entries.sort(casinoGameSorter);
    const operator = this.parameters.getIcParameterValue('vivoGamesOperatorId');
    const open = [...(await this.tables.getVivoLiveTablesGames(TABLES, operator)).values()];
    return entries
      .map((entry) => {
        const limits = open.filter(({ tableId }) => `VIVO_GAMES-VG_${tableId}` === entryKey(entry));
        return limits.length ? { ...entry, casinoGame: { ...entry.casinoGame, limits } } : entry;
      })
      .filter((entry) => !isTable(entry) || entry.casinoGame.limits?.length)
      .sort(casinoGameSorter);
  }

  private isListed(gameId: string): boolean {
    return Object.hasOwn(this.slotegratorGames, gameId) && this.slotegratorGames[gameId] != null;
  }

  private isOffered(game: CasinoGame): boolean {
    return !isSlotegrator(game) || this.isSlotegratorGameAvailable(game.gameId);
  }
}
