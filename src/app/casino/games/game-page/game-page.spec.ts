/*
 * Checks what happens when the user leaves a game page: the game's address disappears, and a
 * refusal that arrives later does not navigate. `openGame` builds the page from stubs and lets
 * each test control the answer of `mayStart`: the first passes a settled promise, the second one
 * that it resolves after leaving.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { NEVER } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { setUpSession, settled } from '../../../../testing/session-fixture';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { NotificationService } from '../../../account/notifications/notification-service';
import { GoogleAnalyticsService } from '../../../analytics/google-analytics-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { ElbetIframeResizerService } from '../../external-sites/elbet-iframe-resizer-service';
import { VirtualIframeResizerService } from '../../external-sites/virtual-iframe-resizer-service';
import { GameLauncher } from '../../launches/game-launcher';
import { LobbyHandlerService } from '../../lobbies/lobby-handler-service';
import { GameplayService } from '../gameplay-service';
import { GamePage } from './game-page';

/**
 * Empty objects are enough for injection; calling a method on one of them would throw.
 */
const UNUSED = [
  ActivatedRoute,
  ElbetIframeResizerService,
  GoogleAnalyticsService,
  LoginHandlerService,
  OverlayService,
  VirtualIframeResizerService,
];
const navigateBack = vi.fn();

/** Opens the page for a demo. `mayStart` tells whether the user may play. */
async function openGame(mayStart: Promise<boolean>) {
  TestBed.configureTestingModule({
    providers: [
      ...UNUSED.map((provide) => ({ provide, useValue: {} })),
      { provide: GameLauncher, useValue: { launch: async () => 'https://game' } },
      { provide: GameplayService, useValue: { mayStart: () => mayStart } },
      { provide: LobbyHandlerService, useValue: { getLobbyStateSnapshotValue: () => null } },
      { provide: NavController, useValue: { navigateBack } },
      { provide: NotificationService, useValue: { getDepositBankPayInNotificationAsObs: () => NEVER } },
    ],
  });
  // Prints the address as plain text, so the tests can read it without an iframe or the real child
  // components.
  const template = '{{ address() }}';
  TestBed.overrideComponent(GamePage, { set: { imports: [], template, styles: [], styleUrl: undefined } });
  setUpSession();
  // Set before the page is created. The game has no `type`, although `CasinoGame` requires it.
  history.replaceState({ casinoGame: { gameId: 'g7', demoAvailable: true }, demo: true }, '');
  const fixture = TestBed.createComponent(GamePage);
  await settled();
  fixture.detectChanges();
  return fixture;
}

it('stops a game without a type when the user leaves it', async () => {
  const { componentInstance, nativeElement } = await openGame(Promise.resolve(true));
  expect(nativeElement.textContent).toBe('https://game');
  // No `detectChanges` follows in the test, so the text must be gone as soon as this method
  // returns.
  componentInstance.ionViewDidLeave();
  expect(nativeElement.textContent).toBe('');
});

it('does not navigate if the user leaves the page before the start is refused', async () => {
  const check = Promise.withResolvers<boolean>();
  const { componentInstance } = await openGame(check.promise);
  componentInstance.ionViewDidLeave();
  check.resolve(false);
  // Gives the code that awaits the refusal time to run; without this, the expectation would be
  // checked too early to notice a navigation.
  await settled();
  expect(navigateBack).not.toHaveBeenCalled();
});
