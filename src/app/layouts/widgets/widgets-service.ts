import { DOCUMENT, Service, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, catchError, exhaustMap, filter, fromEvent, of } from 'rxjs';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { LocaleStateService } from '../../core/texts/locale-state-service';
import { fillRoute, toUrlSegment } from '../../routing/fill-route';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { TicketService } from '../../tickets/ticket-service';
import { type AleaWidget, aleaWidget, rocketmanAddress, rocketmanHeight } from './widget-addresses';

export { convertCurrency } from '../../core/settings/convert-currency';

/** Builds the URLs of the external casino widgets beside the page. Each is built only once. */
@Service()
export class WidgetsService {
  private readonly parameters = inject(ParameterUtils);
  private readonly tickets = inject(TicketService);
  private readonly lobby = inject(LobbyService);
  private readonly nav = inject(NavController);
  private readonly window = inject(DOCUMENT).defaultView!;

  private readonly ticketBannerFrameUrl = this.addressOf('externalLinks.ticketBannerFrame');
  private readonly vorivCasinoUrl = this.addressOf('vorivWidget');
  private readonly rocketmanWidgetUrl = this.rocketman();
  private readonly aleaWidget1 = this.alea('alea_widget_url_1');
  private readonly aleaWidget2 = this.alea('alea_widget_url_2');
  private readonly ticketBanner = toObservable(
    computed(() => (this.showTicketBannerFrame() ? this.ticketBannerFrameUrl : null)),
  );
  private isListeningToRocketman = false;

  getTicketBannerChangesAsObserable(): Observable<string | null> {
    return this.ticketBanner;
  }

  getRocketmanWidgetChangesAsObserbable(): Observable<string | null> {
    return of(this.rocketmanWidgetUrl);
  }

  getAleaWidget1AsObservable(): Observable<AleaWidget | null> {
    return of(this.aleaWidget1);
  }

  getAleaWidget2AsObservable(): Observable<AleaWidget | null> {
    return of(this.aleaWidget2);
  }

  getVorivWidgetChangesAsObservable(): Observable<string | null> {
    return of(this.vorivCasinoUrl);
  }

  showTicketBannerFrame(): boolean {
    return !!this.ticketBannerFrameUrl && this.isTicketEmpty();
  }

  isTicketEmpty(): boolean {
    return !this.tickets.getTicket().getMatchesAsArray().length;
  }

  /** Sets the frame's height from its URL, because the height of its content can't be read. */
  onLoadRocketmanWidget(frame: HTMLIFrameElement): void {
    const address = this.rocketmanWidgetUrl;
    if (!address) return;
    frame.style.height = `${rocketmanHeight(address)}px`;
    if (this.isListeningToRocketman) return;
    this.isListeningToRocketman = true;
    const { origin } = new URL(address, this.window.location.href);
    fromEvent<MessageEvent>(this.window, 'message')
      .pipe(
        filter((message) => message.data === 'rocketman.click' && message.origin === origin),
        exhaustMap(() =>
          this.lobby.getCasinoGameByIdAndProvider('Rocketman', 'ELBET').pipe(catchError(() => of(null))),
        ),
      )
      .subscribe((game) => {
        if (!game) return;
        const { provider, gid, gameName } = game;
        const values = { provider, gameId: gid, gameName: toUrlSegment(gameName) };
        void this.nav.navigateForward(`/${fillRoute(AppNavigationRoutes.LOBBY_GAME, values)}`);
      });
  }

  private rocketman(): string | null {
    const address = this.addressOf('rocketman_widget_url');
    const games = this.parameters.getParameterValue<string>('ELBET_GAME_URL_CONFIGURATION');
    if (!address || !games?.includes('rocketman')) return null;
    return rocketmanAddress(address, this.currency(), inject(LocaleStateService).getLocale() ?? '');
  }

  private alea(key: string): AleaWidget | null {
    const instanceCode = inject(AppSettings).properties?.instanceCode ?? '';
    return aleaWidget(this.addressOf(key) ?? '', this.currency(), instanceCode);
  }

  private addressOf(key: string): string | null {
    return this.parameters.getIcParameterValue(key) || null;
  }

  private currency(): string {
    return this.parameters.getParameterValue<string>('B_VALUTA') ?? '';
  }
}
