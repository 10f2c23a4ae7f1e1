import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { IframeListenerService } from '../../core/hubs/iframe-listener-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { EasitMessageHandlerService } from './easit-message-handler-service';

describe('EasitMessageHandlerService', () => {
  let lobby: Subject<{ origin: string; message: unknown }>;
  let isDesktop: boolean;
  let isLoggedIn: boolean;
  let scroller: HTMLElement;
  let heights: number[];
  let bridge: EasitMessageHandlerService;
  const openLogin = vi.fn();
  const navigateForward = vi.fn();
  const sendCasinoGameStartEvent = vi.fn();
  const sendCasinoGameEndEvent = vi.fn();

  /** Creates an iframe whose window records the messages that it receives. */
  const frameOf = () => {
    const frame = document.createElement('iframe');
    document.createElement('div').append(frame);
    const messages: Record<string, unknown>[] = [];
    const contentWindow = { postMessage: (message: Record<string, unknown>) => messages.push(message) };
    Object.defineProperty(frame, 'contentWindow', { value: contentWindow });
    return { frame, messages };
  };
  const receiveMessage = (message: unknown) => lobby.next({ origin: 'https://lobby.example', message });
  const turn = (innerWidth: number, innerHeight: number) =>
    Object.assign(window, { innerWidth, innerHeight });

  beforeEach(() => {
    vi.clearAllMocks();
    vi.useFakeTimers();
    lobby = new Subject();
    isDesktop = isLoggedIn = false;
    heights = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: IframeListenerService, useValue: { getIFrameObservable: () => lobby } },
        {
          provide: ViewTypeService,
          useValue: { isViewTypeDesktop: () => isDesktop, isViewTypeMobile: () => !isDesktop },
        },
        { provide: LoginHandlerService, useValue: { openLogin } },
        { provide: NavController, useValue: { navigateForward } },
        { provide: AuthStateService, useValue: { isAuthenticated: () => isLoggedIn } },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => ({ uuid: 'u1' }) } },
        { provide: GoogleAnalyticsService, useValue: { sendCasinoGameStartEvent, sendCasinoGameEndEvent } },
      ],
    });
    scroller = document.createElement('div');
    scroller.scrollTo = vi.fn() as never;
    bridge = TestBed.inject(EasitMessageHandlerService);
    bridge.getFrameSizeChange().subscribe((height) => heights.push(height));
  });
  afterEach(() => vi.useRealTimers());

  it('carries out what the lobby requests', async () => {
    const { frame, messages } = frameOf();
    bridge.setup(frame, scroller);
    receiveMessage({ type: 'l2p.contentChange', height: 1800 });
    expect([frame.style.height, heights]).toEqual(['1800px', [1800]]);
    receiveMessage({ type: 'l2p.scrollTo', top: 300 });
    expect(scroller.scrollTo).toHaveBeenLastCalledWith({ top: 300 });
    receiveMessage({ type: 'l2p.enableFullscreen' });
    expect(frame.parentElement!.className).toBe('iframe-wrapper-fullscreen');
    receiveMessage({ type: 'l2p.disableFullscreen' });
    expect(frame.parentElement!.className).toBe('');
    receiveMessage({ type: 'l2p.loginButtonClick', gameId: 42 });
    expect(openLogin).toHaveBeenCalledExactlyOnceWith({ easitGameId: '42' });
    receiveMessage({ type: 'l2p.registerButtonClick' });
    expect(navigateForward).toHaveBeenCalledExactlyOnceWith(`/${AppNavigationRoutes.REGISTRATION}`);
    receiveMessage({ type: 'l2p.getViewportDetails' });
    expect(messages).toMatchObject([{ type: 'p2l.viewportDetails' }]);
  });

  it('reports the start and end of games, with the user if there is one', async () => {
    bridge.setup(frameOf().frame, scroller);
    const game = {
      gameCategory: 'slots',
      gameId: 7,
      gameImage: '/7',
      gameName: 'Comet',
      gameProviderId: 'P',
    };
    receiveMessage({ type: 'l2p.gameEnd', forReal: false, gameName: 'Comet' });
    isLoggedIn = true;
    receiveMessage({ type: 'l2p.gameStart', forReal: true, ...game });
    await vi.advanceTimersByTimeAsync(0);
    expect(sendCasinoGameEndEvent).toHaveBeenCalledExactlyOnceWith(false, 'Comet', undefined);
    const values = [true, 'slots', '7', '/7', 'Comet', 'P', 'u1'];
    expect(sendCasinoGameStartEvent).toHaveBeenCalledExactlyOnceWith(...values);
  });

  it.each([
    ['a phone', false, 400, 800, 800, 'portrait-primary'],
    ['a phone in landscape orientation', false, 800, 400, 356, 'landscape-primary'],
    ['a desktop', true, 1600, 900, 900, 'landscape-primary'],
  ])(
    'sends the size of the viewport and the scroll position on %s',
    (_, desktop, width, height, viewportHeight, orientation) => {
      isDesktop = desktop;
      turn(width, height);
      scroller.scrollTop = 70;
      const { frame, messages } = frameOf();
      bridge.setup(frame, scroller);
      window.dispatchEvent(new Event('resize'));
      scroller.dispatchEvent(new Event('scroll'));
      const position = { viewportHeight, scrollTop: 70 };
      expect(messages).toEqual([
        { type: 'p2l.viewportDetails', viewportWidth: width, orientation, ...position },
        { type: 'p2l.scrollTopChange', ...position },
      ]);
    },
  );

  it('throttles scroll events on a desktop, but always sends the last position', () => {
    isDesktop = true;
    const { frame, messages } = frameOf();
    bridge.setup(frame, scroller);
    for (let top = 1; top <= 10; top++) {
      scroller.scrollTop = top;
      scroller.dispatchEvent(new Event('scroll'));
    }
    vi.advanceTimersByTime(20);
    expect(messages.map(({ scrollTop }) => scrollTop)).toEqual([1, 10]);
  });

  it('serves only the latest lobby, and keeps it connected when an older page closes', () => {
    const [old, next] = [frameOf(), frameOf()];
    bridge.setup(old.frame, scroller);
    bridge.setup(next.frame, scroller);
    bridge.destroy(old.frame);
    window.dispatchEvent(new Event('resize'));
    expect([old.messages.length, next.messages.length]).toEqual([0, 1]);

    bridge.destroy(next.frame);
    window.dispatchEvent(new Event('resize'));
    scroller.dispatchEvent(new Event('scroll'));
    receiveMessage({ type: 'l2p.contentChange', height: 900 });
    receiveMessage({ type: 'l2p.loginButtonClick' });
    expect([next.messages.length, next.frame.style.height, heights]).toEqual([1, '', []]);
    expect(openLogin).not.toHaveBeenCalled();
  });

  it.each([
    null,
    'l2p.contentChange',
    7,
    {},
    { type: 'constructor' },
    { type: {} },
    { type: 'l2p.contentChange', height: '<b>' },
  ])('ignores the message %o', (invalidMessage) => {
    const { frame } = frameOf();
    bridge.setup(frame, scroller);
    receiveMessage(invalidMessage);
    receiveMessage({ type: 'l2p.contentChange', height: 500 });
    expect([frame.style.height, heights]).toEqual(['500px', [500]]);
  });
});
