import { Component, DestroyRef, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Subscription, timer } from 'rxjs';
import { Page } from '../../../chrome/page/page';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { FaziJackpotService } from '../../jackpots/providers/fazi-jackpot-service';
import { DgaService } from '../../live-tables/dga-service';
import { type LobbyState, OVERVIEW } from '../lobby';
import { LobbyHandlerService } from '../lobby-handler-service';
import { VirtualLobby } from '../virtual-lobby/virtual-lobby';

const TABLES_DELAY = 2000;

/** The open lobby and room as a navigation state, which has its own name for the implementation. */
type LobbyNavigationState = Omit<LobbyState, 'implementationName'> & {
  readonly lobbyImplementation?: string | null;
};

/** Shows the lobby that the address names. */
@Component({
  selector: 'qz-lobby',
  imports: [SkinElements, Page, TranslatePipe, VirtualLobby],
  template: `
    <qz-page showBack hideSearch>
      <qz-lobby-main>
        @if (state()?.implementationName === 'virtual') {
          @if (state()?.lobbyCode; as code) {
            <qz-lobby-virtual [lobbyCode]="code" />
          }
        } @else {
          <qz-lobby-base class="missing">{{ 'lobby_impl_not_available' | translate }}</qz-lobby-base>
        }
      </qz-lobby-main>
    </qz-page>
  `,
  styles: `
    .missing {
      display: block;
      margin: var(--qz-space-2);
      padding: var(--qz-space-6);
      border-radius: var(--qz-radius-large);
      background: var(--qz-surface);
      text-align: center;
    }
  `,
})
export class LobbyPage {
  private readonly faziJackpotService = inject(FaziJackpotService);
  private readonly handler = inject(LobbyHandlerService);
  private readonly tables = inject(DgaService);
  private readonly page = viewChild(Page);
  /** Feeds that run while the page is shown. */
  private feeds?: Subscription;

  protected readonly state = toSignal(this.handler.getLobbyStateObservable());

  constructor() {
    // If the lobby is the first page, the user may open a game before the start-up code has called this.
    this.handler.init();
    const route = inject(ActivatedRoute);
    const implementationName: string | null = route.snapshot.data['implementationName'] ?? null;
    // Also emits when the user returns to this page, for example from a game.
    route.paramMap.pipe(takeUntilDestroyed()).subscribe((params) => {
      const requested = { lobbyCode: params.get('lobbyCode'), implementationName };
      this.handler.setLobbyStateObservable(
        stateToOpen(requested, history.state as LobbyNavigationState | null),
      );
    });
    // A switch between the phone and the desktop view removes the page without calling `ionViewWillLeave`.
    inject(DestroyRef).onDestroy(() => this.ionViewWillLeave());
    const toTop = this.handler.getScrollPageToTopObs();
    toTop.pipe(takeUntilDestroyed()).subscribe(() => this.page()?.scrollToTop());
  }

  ionViewWillEnter(): void {
    this.feeds = new Subscription();
    this.feeds.add(this.faziJackpotService.getFaziJackpot());
    // Load the lobby before connecting to the live tables.
    this.feeds.add(timer(TABLES_DELAY).subscribe(() => void this.tables.connect()));
    this.feeds.add(() => this.tables.disconnect());
  }

  ionViewWillLeave(): void {
    this.feeds?.unsubscribe();
  }
}

/** Returns the lobby and room to open. The navigation state restores the room that the user left for a game. */
function stateToOpen(
  { lobbyCode, implementationName }: LobbyState,
  state: LobbyNavigationState | null,
): LobbyState {
  // Ignore a state that only names the lobby's implementation.
  const restored = state?.lobbyCode || state?.roomCode || state?.tag ? state : null;
  const { roomCode, roomLabel, tag, tagRoomCode } = restored ?? {};
  const withoutOverview = (text: string | null | undefined) => (text === OVERVIEW ? null : (text ?? null));
  return {
    lobbyCode: restored?.lobbyCode ?? lobbyCode,
    implementationName: restored?.lobbyImplementation ?? implementationName,
    roomCode: tagRoomCode || withoutOverview(roomCode),
    roomLabel: withoutOverview(roomLabel),
    tag: tag ?? null,
    tagRoomCode: tagRoomCode ?? null,
  };
}

export const LobbyPageModule: Routes = [{ path: '', component: LobbyPage }];
