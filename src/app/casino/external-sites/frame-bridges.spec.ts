/*
 * Runs two game bridges against detached iframes whose `contentWindow` is a mock, so that the
 * messages to a game can be read from `postMessage`. Messages from a game take two routes: the
 * virtual game's arrive through the callback given to a stubbed `resizeFrame`, ELBET's as
 * `message` events on the window. Both groups open a second game before the first page closes,
 * because a late close may not disconnect the newer frame.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { type Mock, afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { BalanceService } from '../../core/user/balance-service';
import { ElbetIframeResizerService } from './elbet-iframe-resizer-service';
import { VirtualIframeResizerService } from './virtual-iframe-resizer-service';

const GAME = 'https://games.example';

function frameOf(post: Mock): HTMLIFrameElement {
  const frame = document.createElement('iframe');
  // The browser defines `contentWindow` as a getter without a setter, so an own property has to
  // hide it.
  Object.defineProperty(frame, 'contentWindow', { value: { postMessage: post } });
  return frame;
}

describe('VirtualIframeResizerService', () => {
  const balance = new BehaviorSubject<{ balance: number } | null>(null);
  const resizeFrame = vi.fn();
  let post: Mock;
  let frame: HTMLIFrameElement;
  let games: VirtualIframeResizerService;
  const receiveMessage = (message: unknown) => resizeFrame.mock.lastCall![0].onMessage({ message });
  const sentMessages = () => post.mock.calls.map(([message]) => message);
  const balanceOf = (amount: number) => ({ type: 'balanceChanged', content: { balance: amount } });

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'log').mockReturnValue();
    vi.stubGlobal('resizeFrame', resizeFrame.mockReset());
    // The subject outlives a test, so its value is set again. The service gets 125.5 as soon as it
    // subscribes, but sends nothing because no game is bound yet.
    balance.next({ balance: 125.5 });
    const useValue = { getInternetBalanceSubject: () => balance };
    TestBed.configureTestingModule({ providers: [{ provide: BalanceService, useValue }] });
    games = TestBed.inject(VirtualIframeResizerService);
    post = vi.fn();
    frame = frameOf(post);
    games.iFrameResizer(`${GAME}/play?token=1`, frame);
  });

  afterEach(() => {
    // The ticket id would otherwise stay in the history state for the next test.
    history.replaceState(null, '');
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('sends a loaded game the ticket to repeat, then the balance and its changes, until the game is left', () => {
    history.replaceState({ ns7externalCode: 771 }, '');
    expect(resizeFrame.mock.lastCall![0].allowedOrigins).toEqual([GAME]);
    receiveMessage({ type: 'contentLoaded' });
    expect(sentMessages()).toEqual([{ type: 'ticketRebet', content: { ticket: { id: 771 } } }]);
    // The ticket goes out at once, the first balance 50 ms later. After that, a change such as 120
    // is sent without delay.
    vi.advanceTimersByTime(50);
    balance.next({ balance: 120 });
    expect(sentMessages().slice(1)).toEqual([balanceOf(125.5), balanceOf(120)]);
    expect(post.mock.calls.every(([, origin]) => origin === GAME)).toBe(true);

    // This load starts a new timer, which closing the game must cancel. The load after it comes
    // through the callback of the closed game and may not start another.
    receiveMessage({ type: 'contentLoaded' });
    games.clearLuckyIFrameResizer(frame);
    receiveMessage({ type: 'contentLoaded' });
    post.mockClear();
    balance.next({ balance: 110 });
    expect(vi.getTimerCount()).toBe(0);
    expect(post).not.toHaveBeenCalled();
  });

  it('ignores invalid messages, and a page that closes after the next game has opened', () => {
    // The bare string has no `type` property, and 7 is a type that matches nothing, so no timer
    // starts.
    for (const invalidMessage of [undefined, null, 'contentLoaded', { type: 7 }])
      receiveMessage(invalidMessage);
    expect(vi.getTimerCount()).toBe(0);
    const next = vi.fn();
    games.iFrameResizer(GAME, frameOf(next));
    games.clearLuckyIFrameResizer(frame);
    balance.next({ balance: 1 });
    expect(next).toHaveBeenCalledExactlyOnceWith(balanceOf(1), GAME);
    expect(post).not.toHaveBeenCalled();
  });
});

describe('ElbetIframeResizerService', () => {
  const receiveMessage = (origin: string, data: unknown) =>
    window.dispatchEvent(new MessageEvent('message', { origin, data }));
  const height = (response: unknown) => ({ eventName: 'game_to_iframe', response });

  it('sets the height that the game reports, and asks again when the window is resized', () => {
    const icParams = { allowedMessageOrigins: `${GAME}@https://other.example` };
    Object.assign(TestBed.inject(AppSettings), { icParams });
    const games = TestBed.inject(ElbetIframeResizerService);
    const [first, post] = [vi.fn(), vi.fn()];
    const [left, frame] = [frameOf(first), frameOf(post)];
    games.iFrameResizer(GAME, left);
    games.iFrameResizer(`${GAME}/index.html`, frame);
    // By now `frame` is bound, so closing the earlier one leaves it connected.
    games.clear(left);
    receiveMessage(GAME, height(900));
    receiveMessage('https://other.example', height(100));
    // `undefined` and an object both become NaN, which is not above 0, and the last message lacks
    // the event name. The height stays 900.
    for (const invalidMessage of [null, height(undefined), height({}), { response: 5 }])
      receiveMessage(GAME, invalidMessage);
    expect([frame.height, left.height]).toEqual(['900', '']);

    window.dispatchEvent(new Event('resize'));
    expect(post).toHaveBeenCalledExactlyOnceWith({ eventName: 'iframe_to_game' }, GAME);
    expect(first).not.toHaveBeenCalled();
    games.clear(frame);
    window.dispatchEvent(new Event('resize'));
    receiveMessage(GAME, height(500));
    expect(post).toHaveBeenCalledOnce();
    expect(frame.height).toBe('900');
  });
});
