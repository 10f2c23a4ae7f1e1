import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { UserService } from '../../account/user/user-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { responseOf } from '../../core/session/response-of';
import { AuthStateService } from '../../core/session/auth-state-service';
import type { IUserInfo } from '../../core/user/user-info';
import type { CasinoGame } from '../games/casino-game';
import { korCasinoGame, ptGamingCasinoGame } from '../launches/fresh-token-launches';
import { withQuery } from '../launches/game-address';
import { GameLauncher } from '../launches/game-launcher';
import type { Launch } from '../launches/launch';
import { gameartGame } from '../launches/platform-launches';
import { faziGame, kalambaGame } from '../launches/session-launches';

/** Launch for the studios behind one provider of live tables. */
const vivoSubProducerLiveGame: Launch = async ({ game, demo }, { parameters, token }) => {
  const valueOf = (name: string) => parameters.getIcParameterValue(name);
  const { gameId, gameProducer } = game;
  const [, shortId] = gameId.split('_');
  const operator = valueOf('vivoGamesOperatorId');
  switch (gameProducer) {
    case 'SPINOMENAL': {
      const player = demo ? { funMode: true } : { token };
      const query = { ...player, operatorID: operator, GameID: gameId };
      return withQuery(valueOf('vivoGamesSpinomenalUrl'), query);
    }
    case 'BETSOFT':
      return demo
        ? withQuery(valueOf('vivoGamesBetsoftDemoUrl'), { gameId: shortId, lang: 'EN', bankId: 'TS' })
        : withQuery(valueOf('vivoGamesBetsoftUrl'), {
            Token: token,
            OperatorId: operator,
            GameID: shortId,
            lang: 'EN',
          });
    case 'TOM HORN': {
      const bankId = valueOf('vivoGamesTomHornBankId');
      return demo
        ? withQuery(valueOf('vivoGamesTomHornDemoUrl'), { bankId, lang: 'EN', gameID: shortId })
        : withQuery(valueOf('vivoGamesTomHornUrl'), {
            lobby: false,
            Token: token,
            lang: 'EN',
            OperatorID: operator,
            GameID: shortId,
          });
    }
    default:
      return null;
  }
};

const LAUNCHES: Readonly<Record<string, Launch>> = {
  FAZI: faziGame,
  VIVO_GAMES: vivoSubProducerLiveGame,
  KALAMBA: kalambaGame,
  GAMEART: gameartGame,
  KOR_CASINO: korCasinoGame,
  PTGaming: ptGamingCasinoGame,
};
/** These providers identify the user by the session and the account that the platform returns. */
const BY_ACCOUNT = ['FAZI', 'VIVO_GAMES'];

/** No longer used by any page. Starts the games of six providers by leaving the client. */
@Service()
export class OlderCasinoService {
  private readonly api = inject(VudoApi);
  private readonly authState = inject(AuthStateService);
  private readonly launcher = inject(GameLauncher);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly users = inject(UserService);
  private readonly location = inject(DOCUMENT).location;

  loginAndStartProvider(demo: boolean, provider: string, game: CasinoGame): Promise<void> {
    return this.loginProvider(demo, provider, game);
  }

  async loginProvider(demo: boolean, provider: string, game: CasinoGame): Promise<void> {
    if (!demo && !this.authState.isAuthenticated())
      return this.showAlert(this.translate.instant('must_login'));
    const address = await this.addressOf(demo, provider, game).catch((error) =>
      console.warn('Could not start the game:', error),
    );
    if (address) this.location.assign(address);
  }

  async addressOf(demo: boolean, provider: string, game: CasinoGame): Promise<string | null> {
    const launch = Object.hasOwn(LAUNCHES, provider) && LAUNCHES[provider];
    if (!launch) return null;
    const request = { game, demo, lobbyCode: null, lobbyImplementation: null, isStillOpen: () => true };
    const context = await this.launcher.createContext(request);
    const player = demo || !BY_ACCOUNT.includes(provider) ? {} : await this.player();
    return player && ((await launch(request, { ...context, ...player })) as string | null);
  }

  getGames(): Observable<unknown> {
    return this.api.get('/casino2/getGames.json', { deviceType: 'mobile' });
  }

  getCasinoSliderImages(): Observable<unknown> {
    return this.api.get('/casinoImages.json', { mobile: true });
  }

  async showAlert(message: string): Promise<void> {
    await this.overlays.alert({ message });
  }

  private async player() {
    const session = await responseOf(this.users.getSessonId());
    const account = await responseOf(this.users.getUserAccountInfo());
    if (!account?.userUuid) return null;
    return { token: session.string, user: { uuid: account.userUuid } as IUserInfo, currency: account.ccy };
  }
}
