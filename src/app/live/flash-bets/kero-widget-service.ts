import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, Subscription, first, fromEvent, switchMap } from 'rxjs';
import { AuthStateService } from '../../core/session/auth-state-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { IUserInfo } from '../../core/user/user-info';
import { UserInfoService } from '../../core/user/user-info-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import type { LiveHeader } from '../../offer-data/live/live-records';
import { callSafely } from '../../third-party/page-elements';
import { KeroService } from './kero-service';
import { WidgetMedia } from './widget-media';
import { type StreamMessage, parseStreamMessage } from './stream-message';
import { widgetConfig } from './widget-config';

/**
 * Adds the partner's flash bets widget to a page, and the stream or tracker of the selected match to the widget.
 * Loaded only by screens that open the widget; `KeroService` tells which matches have flash bets.
 */
@Service()
export class KeroWidgetService {
  /** Latest message from the widget. */
  streamMessage: StreamMessage | null = null;

  private readonly kero = inject(KeroService);
  private readonly media = inject(WidgetMedia);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly authState = inject(AuthStateService);
  private readonly users = inject(UserInfoService);
  /** A page that the user has left may be shown again. Its container stays in the document. */
  private readonly isPageLeft = new BehaviorSubject(false);
  private widget: HTMLElement | null = null;
  private renderSubscription = Subscription.EMPTY;
  private messageSubscription = Subscription.EMPTY;
  private mediaSubscription = Subscription.EMPTY;

  /** Adds the widget once the partner's script is loaded, if the container is still in the document then. */
  render(container: HTMLElement, liveMatch?: LiveHeader | null, showOnlyBackButton = true): void {
    this.isPageLeft.next(false);
    this.renderSubscription.unsubscribe();
    this.renderSubscription = this.kero
      .isScriptReadyAsObservable()
      .pipe(
        first(Boolean),
        switchMap(() => this.isPageLeft.pipe(first((isLeft) => !isLeft))),
        switchMap(() => this.users.getIUserInfo()),
      )
      .subscribe((user) => {
        if (!user || !container.isConnected) return;
        this.disposeStreams();
        this.streamMessage = null;
        this.widget = document.createElement('app-kero');
        container.replaceChildren(this.widget);
        this.listen();
        const initconfig = this.configFor(user, liveMatch, showOnlyBackButton);
        callSafely('The flash bets', () => Object.assign(this.widget!, { initconfig }));
      });
  }

  /** Shows again what the widget requested last, after `cleanupPage`. */
  renderStream(): void {
    this.isPageLeft.next(false);
    this.listen();
    this.showMedia();
  }

  /** Stops everything that plays or listens. Call it when the user leaves the page. */
  cleanupPage(): void {
    this.isPageLeft.next(true);
    this.disposeStreams();
  }

  disposeStreams(removeListener = true): void {
    this.mediaSubscription.unsubscribe();
    this.streamArea()?.replaceChildren();
    if (removeListener) this.messageSubscription.unsubscribe();
  }

  handleKeroMessage(event: Event): void {
    const message = parseStreamMessage((event as CustomEvent<unknown>).detail);
    if (!message) return;
    this.streamMessage = message;
    this.showMedia();
  }

  private listen(): void {
    this.messageSubscription.unsubscribe();
    if (!this.widget) return;
    this.messageSubscription = fromEvent<Event>(this.widget, 'currentEventEmitter').subscribe((event) =>
      this.handleKeroMessage(event),
    );
  }

  private showMedia(): void {
    this.disposeStreams(false);
    const message = this.streamMessage;
    const area = this.streamArea();
    if (!message || message.streamClosed || !area) return;
    const isShown = (header: LiveHeader) => this.kero.getMatchId(header) === message.gameId;
    const match = this.live.getLiveHeaders().find(isShown);
    this.mediaSubscription = this.media
      .createFor(match)
      .subscribe((element) => area.replaceChildren(element));
  }

  private streamArea(): Element | null {
    return this.widget?.querySelector('#streamContainer') ?? null;
  }

  private configFor(user: IUserInfo, liveMatch: LiveHeader | null | undefined, showOnlyBackButton: boolean) {
    return widgetConfig({
      partnerName: this.parameters.getIcParameterValue('kero.partnerName'),
      token: this.authState.getToken(),
      user: user.uuid,
      language: this.translate.getCurrentLang(),
      currency: this.parameters.getParameterValue('B_VALUTA'),
      liveMatch,
      showOnlyBackButton,
    });
  }
}
