import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { NEVER } from 'rxjs';
import { expect, it } from 'vitest';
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

const UNUSED = [
  ActivatedRoute,
  ElbetIframeResizerService,
  GoogleAnalyticsService,
  LoginHandlerService,
  NavController,
  OverlayService,
  VirtualIframeResizerService,
];

it('stops a game without a type when the user leaves it', async () => {
  TestBed.configureTestingModule({
    providers: [
      ...UNUSED.map((provide) => ({ provide, useValue: {} })),
      { provide: GameLauncher, useValue: { launch: async () => 'https://game' } },
      { provide: GameplayService, useValue: { mayStart: async () => true } },
      { provide: LobbyHandlerService, useValue: { getLobbyStateSnapshotValue: () => null } },
      { provide: NotificationService, useValue: { getDepositBankPayInNotificationAsObs: () => NEVER } },
    ],
  });
  const template = '{{ address() }}';
  TestBed.overrideComponent(GamePage, { set: { imports: [], template, styles: [], styleUrl: undefined } });
  setUpSession();
  history.replaceState({ casinoGame: { gameId: 'g7', demoAvailable: true }, demo: true }, '');
  const fixture = TestBed.createComponent(GamePage);
  const { componentInstance, nativeElement } = fixture;
  await settled();
  fixture.detectChanges();
  expect(nativeElement.textContent).toBe('https://game');
  componentInstance.ionViewDidLeave();
  expect(nativeElement.textContent).toBe('');
});
