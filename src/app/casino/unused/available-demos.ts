import { Service, inject } from '@angular/core';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { CasinoGame } from '../games/casino-game';

interface DemoAvailability {
  readonly shouldEnable: boolean;
  /** Ids of the platform; without any the provider has all its demos. */
  readonly gameMap: ReadonlySet<string>;
}

/** Which demos the operator leaves to players who are logged in; visitors have them all. */
@Service()
export class AvailableDemos {
  private readonly authState = inject(AuthStateService);
  private readonly parameters = inject(ParameterUtils);
  private availableDemoMap: ReadonlyMap<string, DemoAvailability> = new Map();

  /** "EGT:true:101,102;PRAG:false:7": those two alone of the one provider, and all but this one of the other. */
  setupAvailableDemoMap(): void {
    const setting = this.parameters.getIcParameterValue('demoVirtualProvider') ?? '';
    const entries = setting.split(';').map((entry): [string, DemoAvailability] => {
      const [provider, flag, games] = entry.split(':');
      const gameMap = new Set(games?.split(',').filter(Boolean));
      return [provider!, { shouldEnable: !flag || flag === 'true', gameMap }];
    });
    this.availableDemoMap = new Map(entries);
  }

  gameHasDemo({ gid, provider }: CasinoGame): boolean {
    const demos = this.availableDemoMap.get(provider);
    if (!this.authState.isAuthenticated() || !demos?.gameMap.size) return true;
    return demos.gameMap.has(String(gid)) === demos.shouldEnable;
  }
}
