import { HttpParams } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import type { CasinoGame } from '../app/casino/games/casino-game';
import type { LaunchRequest, LaunchContext } from '../app/casino/launches/launch';
import { LAUNCHES } from '../app/casino/launches/launches';
import { VudoApi } from '../app/core/requests/vudo-api';
import { ParameterUtils } from '../app/core/settings/parameter-utils';
import { ANA, setUpSession, settled } from './session-fixture';

/** `GUEST` tries a game on a phone, `USER` plays for money on a desktop. */
const GUEST: Partial<LaunchContext> = {
  application: 'MOBILE',
  isMobileDevice: true,
  language: 'sr',
  token: null,
  user: null,
};
export const USER: Partial<LaunchContext> = {
  application: 'DESKTOP',
  isMobileDevice: false,
  language: 'sr_ME',
  token: 'SESSION',
  user: { ...ANA, username: 'ana+b', nickname: 'A&B' },
};

/** Response with the game's URL in every field in which a launch may look for it. */
const RESPONSE = {
  string: 'GIVEN',
  url: 'GIVEN',
  response: 'GIVEN',
  entryEmbedded: 'GIVEN',
  data: { launch_options: { game_url: 'GIVEN' } },
};

/** Returns functions that start games with the given settings of the operator. */
export function setUpLaunches(allSettings: object, serverSettings: object = {}) {
  function start(
    provider: keyof typeof LAUNCHES,
    game: Partial<CasinoGame>,
    demo: boolean,
    more: Partial<LaunchContext & LaunchRequest> = {},
    settings = {},
  ) {
    const { platform, settings: app } = setUpSession();
    app.icParams = { ...allSettings, ...settings };
    const parameters = Object.entries(serverSettings).map(([name, value]) => [name, { value }]);
    app.parameterValueMap = Object.fromEntries(parameters);
    const context: Partial<LaunchContext> = {
      api: TestBed.inject(VudoApi),
      parameters: TestBed.inject(ParameterUtils),
      scripts: {
        loadGlobalbetScript: vi.fn(),
        loadLiwScript: vi.fn(async () => undefined),
      } as unknown as LaunchContext['scripts'],
      isNative: false,
      currency: 'din',
      pageAddress: 'https://site/game?a=1',
      lobbyUrl: 'https://site/from',
      lobbyRouteAddress: 'https://site/lobby',
      siteLobbyAddress: 'https://app/lobby',
      baseAddress: 'https://site/',
      platformHost: 'platform.site',
      cashierAddress: 'https://site/user-payments',
      showAlert: vi.fn(),
      ...(demo ? GUEST : USER),
      ...more,
    };
    const casinoGame = {
      gameId: 'g7',
      externalGameID: 'x9',
      gameName: 'Seven',
      type: { value: 'cg' },
      ...game,
    };
    const request = {
      game: { ...casinoGame, provider } as CasinoGame,
      demo,
      lobbyCode: 'slots',
      lobbyImplementation: 'classic',
      isStillOpen: () => true,
      ...more,
    };
    const launched = LAUNCHES[provider]().then((launch) => launch(request, context as LaunchContext));
    return { platform, launched, context };
  }

  /** Returns the requests that the launch sends to the platform, followed by the resulting URL. */
  async function requestsAndUrl(...launch: Parameters<typeof start>): Promise<readonly string[]> {
    const { platform, launched } = start(...launch);
    await settled();
    await vi.dynamicImportSettled();
    const requests = platform
      .match(() => true)
      .map((sent) => {
        const { method, urlWithParams, body } = sent.request;
        const text = body instanceof HttpParams ? String(body) : JSON.stringify(body);
        sent.flush(RESPONSE);
        const address = urlWithParams.replace('/vudo/', '').replace(/[?&]mobileVersion=4\.2/, '');
        return decodeURIComponent(
          [method, address, ...(['{}', 'null'].includes(text) ? [] : [text])].join(' '),
        );
      });
    const address = String(await launched).replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/, 'UUID');
    return [...requests, address];
  }

  return { start, requestsAndUrl };
}
