import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANA, settled } from '../../../../testing/session-fixture';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { UserService } from '../../../account/user/user-service';
import { InAppBrowserService } from '../../../core/device/in-app-browser-service';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { UserInfoService } from '../../../core/user/user-info-service';
import { RegistrationHelperService } from '../../../registration/registration-helper-service';
import { IncodeService } from '../../../registration/verification/incode-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { PokerService } from '../poker-service';
import { PokerPage } from './poker-page';

const ADDRESS = 'https://poker.example/room';
const EXTERNAL = { openPinPokerInExternal: 'true' };
const REQUIRED = { ...ANA, documentStatus: 0 };

/** Records what the page does. */
const done = vi.fn();
const ask = vi.fn();

interface Scene {
  readonly isGuest?: boolean;
  readonly parameters?: Record<string, string>;
  readonly address?: string;
  readonly session?: Observable<unknown>;
  readonly user?: Observable<unknown>;
  readonly checksIdentity?: boolean;
  readonly status?: string;
}

async function tap(button: 'play' | 'transfer', scene: Scene): Promise<unknown[]> {
  const { isGuest = false, session = of({ string: 's+1' }), user = of(ANA), status = 'OK' } = scene;
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: AuthStateService, useValue: { isAuthenticated: () => !isGuest } },
      { provide: IncodeService, useValue: { isIncodeEnabled: () => !!scene.checksIdentity } },
      { provide: InAppBrowserService, useValue: { openExternalLinkInDefaultBrowser: done } },
      { provide: LoginHandlerService, useValue: { openLogin: () => done('login') } },
      { provide: NavController, useValue: { navigateForward: done } },
      {
        provide: PokerService,
        useValue: {
          getPokerBalance: () => of({ pinPokerBalance: { status } }),
          getPinPokerDetails: () => of({ tournaments: [] }),
        },
      },
      { provide: RegistrationHelperService, useValue: { initRegistration: () => done('registration') } },
      { provide: UserDialogs, useValue: { ask, open: done } },
      { provide: UserInfoService, useValue: { pollIUserInfo: () => user, iUserInfoData: of(ANA) } },
      { provide: UserService, useValue: { getSessonId: () => session } },
    ],
  });
  const template = `
    <button class="play" (click)="openPoker()"></button>
    <button class="transfer" (click)="openPokerTransfer()"></button>`;
  TestBed.overrideComponent(PokerPage, { set: { imports: [], template, styles: [], styleUrl: undefined } });
  const settings = TestBed.inject(AppSettings);
  settings.icParams = scene.parameters ?? {};
  settings.properties = scene.address ? ({ 'pinpoker.download': scene.address } as never) : null;
  const { componentInstance, nativeElement } = TestBed.createComponent(PokerPage);
  componentInstance.ionViewWillEnter();
  await settled();
  nativeElement.querySelector(`.${button}`).click();
  await settled();
  return done.mock.calls.map(([first]) => first);
}

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  ask.mockImplementation(async ({ message, onConfirm }) => {
    done(message);
    onConfirm?.();
  });
});

it.each<[string, Scene, unknown[]]>([
  ['a guest', { isGuest: true, parameters: EXTERNAL, address: ADDRESS }, ['login']],
  ['in the external browser', { parameters: EXTERNAL, address: ADDRESS }, [`${ADDRESS}?tokenID=s%2B1`]],
  ['no address', { parameters: EXTERNAL }, []],
  ['on a page of this site', { address: ADDRESS }, [`/${AppNavigationRoutes.POKER_GAME}`]],
  ['no session', { session: of({}) }, []],
  ['a failure', { session: throwError(() => new Error('down')) }, []],
])('opens the poker room: %s', async (_, scene, expected) => {
  expect(await tap('play', scene)).toEqual(expected);
});

it.each<[string, Scene, unknown[]]>([
  ['a guest', { isGuest: true }, ['login']],
  ['a user', {}, ['pokerTransfer']],
  ['no user record', { user: of(null) }, ['pokerTransfer']],
  ['a failure', { user: throwError(() => new Error('down')) }, []],
  ['no documents', { user: of(REQUIRED), status: 'PNR' }, ['pinpoker.identity-verification.necessity']],
  ['no identity', { user: of(REQUIRED), checksIdentity: true }, ['registration']],
  [
    'missing documents, if the check is disabled',
    { user: of(REQUIRED), parameters: { disablePinPokerVerification: 'true' } },
    ['pokerTransfer'],
  ],
  [
    'a user who is new in the poker room',
    { status: 'PNR', parameters: EXTERNAL, address: ADDRESS },
    ['poker_transfer_redirection_message', `${ADDRESS}?tokenID=s%2B1`],
  ],
])('checks the requirements before a transfer: %s', async (_, scene, expected) => {
  expect(await tap('transfer', scene)).toEqual(expected);
});
