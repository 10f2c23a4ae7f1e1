import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import type { ToastOptions } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS, settled } from '../../../testing/session-fixture';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { UtilsService } from '../../core/device/utils-service';
import { type TicketDetailsRequest, TicketHelperService } from '../../core/hubs/ticket-helper-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { UserInfoService } from '../../core/user/user-info-service';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { OfferNavService } from '../../routing/offer-nav-service';
import { FcmService } from './fcm-service';
import type { PushData } from './push-data';

const plugin = vi.hoisted(() => ({
  checkPermissions: vi.fn(),
  requestPermissions: vi.fn(),
  getToken: vi.fn(),
  addListener: vi.fn(),
  subscribeToTopic: vi.fn(),
  unsubscribeFromTopic: vi.fn(),
}));
vi.mock('@capacitor-firebase/messaging', () => ({ FirebaseMessaging: plugin }));

const { LOGIN, RESULTS } = AppNavigationRoutes;
const LIVE = { matchCode: 7, liveStatus: 'STOPPED', showInLive: true, bettingAllowed: true };

describe('FcmService', () => {
  let isNative: boolean;
  let isIos: boolean;
  let user: typeof ANA | null;
  let match: object | undefined;
  /** The pages and tickets that were opened. */
  let opened: string[];
  let toasts: ToastOptions[];
  let listeners: Record<string, (event: object) => void>;
  let push: FcmService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.spyOn(console, 'log').mockReturnValue();
    isNative = true;
    isIos = false;
    user = null;
    match = undefined;
    opened = [];
    toasts = [];
    listeners = {};
    plugin.checkPermissions.mockResolvedValue({ receive: 'prompt' });
    plugin.requestPermissions.mockResolvedValue({ receive: 'granted' });
    plugin.getToken.mockResolvedValue({ token: 'device' });
    plugin.addListener.mockImplementation(async (event, listener) => {
      listeners[event] = listener;
    });
    const recordOpened = (how: string) => (what: string) => void opened.push(`${how} ${what}`);
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideTranslateService(),
        { provide: UtilsService, useValue: { isNative: () => isNative, isPlatformIos: () => isIos } },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => user } },
        { provide: LiveMessageProcessorService, useValue: { getLiveHeader: () => match } },
        { provide: OfferNavService, useValue: { getLiveSpecialRoute: () => '/live/7' } },
        {
          provide: TicketHelperService,
          useValue: {
            requestTicketDetails: ({ ticketUuid }: TicketDetailsRequest) =>
              opened.push(`ticket ${ticketUuid}`),
          },
        },
        {
          provide: NavController,
          useValue: { navigateForward: recordOpened('page'), navigateRoot: recordOpened('root') },
        },
        { provide: Router, useValue: { navigateByUrl: recordOpened('page') } },
        {
          provide: InAppBrowserService,
          useValue: {
            openExternalLinkInModal: recordOpened('frame'),
            openExternalLinkInDefaultBrowser: recordOpened('browser'),
          },
        },
        {
          provide: OverlayService,
          useValue: {
            toast: async (options: ToastOptions) => {
              toasts.push(options);
              return { onDidDismiss: async () => undefined };
            },
          },
        },
      ],
    });
    push = TestBed.inject(FcmService);
  });

  async function start(): Promise<void> {
    push.onNotificationsInit();
    await vi.waitFor(() => expect(listeners['notificationActionPerformed']).toBeDefined());
  }

  async function tap(data: PushData, actionId = 'tap'): Promise<string[]> {
    await start();
    listeners['notificationActionPerformed']!({ actionId, notification: { data } });
    await settled();
    return opened;
  }

  const result = { notificationType: 'MATCH_RESULTS', matchCode: '7' } as const;
  const marketing = { notificationType: 'MARKETING', link: 'https://korvan.example/a' } as const;

  it.each<[string, PushData, object | undefined, string[]]>([
    ['a running match', result, LIVE, ['page /live/7']],
    ['a match that has ended', result, { ...LIVE, liveStatus: 'FINISHED' }, [`page /${RESULTS}`]],
    ['a match that takes no bets', result, { ...LIVE, bettingAllowed: false }, [`page /${RESULTS}`]],
    ['an unknown match', result, undefined, [`page /${RESULTS}`]],
    ['a result with a link', { ...result, changeType: 'URL', link: '/a', view: 'app' }, LIVE, ['page /a']],
    ['an offer', marketing, undefined, ['frame https://korvan.example/a']],
    [
      'an offer for the external browser',
      { ...marketing, view: 'browser' },
      undefined,
      ['browser https://korvan.example/a'],
    ],
    ['an offer without a link', { notificationType: 'MARKETING' }, undefined, []],
  ])('handles a tap on a message about %s', async (_, data, header, expected) => {
    match = header;
    expect(await tap(data)).toEqual(expected);
  });

  it.each([
    ['its owner is logged in', ANA, ['ticket t/1']],
    ['another user is logged in', BORIS, []],
    ['no user is logged in', null, [`root /${LOGIN}/t%2F1/${ANA.uuid}`]],
  ])('handles a tap on a message about a ticket when %s', async (_, loggedIn, expected) => {
    user = loggedIn;
    expect(await tap({ notificationType: 'BET', ticketUuid: 't/1', userUuid: ANA.uuid })).toEqual(expected);
  });

  it('ignores actions other than a tap', async () => {
    expect(await tap(marketing, 'dismiss')).toEqual([]);
  });

  it('while the app is open, shows toasts for results and offers only', async () => {
    isIos = true;
    await start();
    const receive = (data: object) => listeners['notificationReceived']!({ notification: { data } });
    receive({ notificationType: 'BET', ticketUuid: 't1' });
    receive(result);
    receive({ ...marketing, title: 'no', aps: { alert: { title: 'Bonus', body: 'Today' } } });
    receive({ ...marketing, link: 'javascript:alert(1)' });
    await settled();
    expect(toasts.map(({ duration, buttons }) => [duration, buttons?.length ?? 0])).toEqual([
      [3000, 0],
      [5000, 1],
      [5000, 0],
    ]);
    expect(toasts[1]!.message).toBe('<small>Bonus</small><br>Today');
  });

  it('does not register the device without permission, and waits only five seconds for its token at login', async () => {
    vi.useFakeTimers();
    plugin.requestPermissions.mockResolvedValue({ receive: 'denied' });
    push.onNotificationsInit();
    const token = push.getTokenForLogin();
    await vi.advanceTimersByTimeAsync(5000);
    vi.useRealTimers();
    expect([await token, push.getToken()]).toEqual([null, null]);
    expect(plugin.getToken).not.toHaveBeenCalled();
  });

  it('returns the token of the device when it is available', async () => {
    await start();
    expect([await push.getTokenForLogin(), push.getToken()]).toEqual(['device', 'device']);
  });

  it('changes the topics of a browser by its token, and sends nothing without one', () => {
    isNative = false;
    const platform = TestBed.inject(HttpTestingController);
    push.subscribeWebTokenToTopics(null, ['a']).subscribe();
    push.unsubscribeWebTokenFromTopics('t&k', ['a', 'b']).subscribe();
    const { request } = platform.expectOne(() => true);
    expect(request.urlWithParams).toContain('/fcm/unsubscribe.json?regToken=t%26k');
    expect(request.body).toEqual(['a', 'b']);
  });

  it('rejects if subscribing to a topic fails, but not if unsubscribing fails', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    plugin.subscribeToTopic.mockRejectedValue(new Error('offline'));
    plugin.unsubscribeFromTopic.mockRejectedValue(new Error('offline'));
    await expect(push.subscribeTopik('a')).rejects.toThrow('offline');
    await expect(push.unsubscribeTopik('a')).resolves.toBeUndefined();
  });
});
