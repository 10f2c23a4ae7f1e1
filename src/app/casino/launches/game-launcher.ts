import { DOCUMENT, Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { PlatformService } from '../../core/device/platform-service';
import { VudoApi } from '../../core/requests/vudo-api';
import { AuthStateService } from '../../core/session/auth-state-service';
import { returnAddress } from '../../core/session/return-address';
import { AppSettings } from '../../core/settings/app-settings';
import { DomainService } from '../../core/settings/domain-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { UserInfoService } from '../../core/user/user-info-service';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { GameplayService } from '../games/gameplay-service';
import { generateLobbyRoute } from '../lobbies/lobby-route-map';
import type { GameWidget, LaunchRequest, LaunchContext } from './launch';
import { LAUNCHES } from './launches';

/** Starts a game with the launch function of its provider. */
@Service()
export class GameLauncher {
  private readonly api = inject(VudoApi);
  private readonly authState = inject(AuthStateService);
  private readonly domain = inject(DomainService);
  private readonly gameplay = inject(GameplayService);
  private readonly parameters = inject(ParameterUtils);
  private readonly platform = inject(PlatformService);
  private readonly scripts = inject(ScriptLoaderService);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);
  private readonly userInfo = inject(UserInfoService);
  private readonly document = inject(DOCUMENT);

  /** Returns what the game page shows, or `null` to return to the lobby. */
  async launch(request: LaunchRequest): Promise<string | GameWidget | null> {
    const { provider } = request.game;
    if (!Object.hasOwn(LAUNCHES, provider)) throw new Error(`Unknown game provider: ${provider}`);
    const start = await LAUNCHES[provider as keyof typeof LAUNCHES]();
    return (await start(request, await this.createContext(request))) || null;
  }

  async createContext({ lobbyImplementation, lobbyCode }: LaunchRequest): Promise<LaunchContext> {
    const { href, origin } = this.document.location;
    const baseAddress = this.document.baseURI;
    const routes = this.gameplay.iLobbyRoutes;
    const route = routes ? generateLobbyRoute(routes, lobbyImplementation, lobbyCode) : '';
    const lobbyRouteAddress = baseAddress + route;
    return {
      api: this.api,
      parameters: this.parameters,
      scripts: this.scripts,
      application: this.settings.application,
      isNative: this.platform.isNative(),
      isMobileDevice: this.platform.isMobileDevice(),
      language: this.translate.getCurrentLang() ?? '',
      currency: this.parameters.getParameterValue<string>('B_VALUTA') ?? '',
      token: this.authState.getToken(),
      user: this.authState.isAuthenticated() ? await this.userInfo.getIUserInfo() : null,
      pageAddress: returnAddress(href),
      lobbyUrl: this.gameplay.lobbyUrl ?? lobbyRouteAddress,
      lobbyRouteAddress,
      siteLobbyAddress: (this.domain.getVudo2Address() || baseAddress) + route,
      baseAddress,
      platformHost: new URL(this.domain.getAddress(), href).hostname,
      cashierAddress: `${origin}/user-payments`,
      showAlert: (message) => this.gameplay.showAlertEvent(this.translate.instant(message)),
    };
  }
}
