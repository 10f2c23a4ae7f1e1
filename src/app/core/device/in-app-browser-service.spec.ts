/*
 * Checks where each operation opens a link on each system, and that the link is published first.
 * The fakes for the window, the native browser and the modal write to the same list as the
 * subscription to outbound links. The order of its entries therefore shows the order of the steps.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FrameModal } from './frame-modal';
import { InAppBrowserService } from './in-app-browser-service';
import { PlatformService } from './platform-service';

const nativeOpen = vi.hoisted(() => vi.fn());
vi.mock('@capacitor/browser', () => ({ Browser: { open: nativeOpen } }));

const OPERATIONS = [
  'openExternalLinkInApp',
  'openExternalLinkInDefaultBrowser',
  'openExternalLinkInCurrentTab',
  'openExternalLinkInModal',
] as const;

describe('InAppBrowserService', () => {
  const events: string[] = [];
  // Starts with an opener, so that `null` at the end proves that the service removed it.
  const opened = { opener: window as Window | null, focus: vi.fn() };

  function browserOn(system: 'web' | 'ios' | 'android'): InAppBrowserService {
    const platform = { isNative: () => system !== 'web', isPlatformIos: () => system === 'ios' };
    const frame: FrameModal = { open: async (url) => void events.push(`frame ${url}`) };
    TestBed.configureTestingModule({
      providers: [
        { provide: PlatformService, useValue: platform },
        { provide: FrameModal, useValue: frame },
      ],
    });
    const browser = TestBed.inject(InAppBrowserService);
    // The service publishes through a plain `Subject`, which repeats nothing, so the subscription
    // has to exist before a link is opened.
    browser.getOutboundLinkAsObservable().subscribe((url) => events.push(`announced ${url}`));
    return browser;
  }

  beforeEach(() => {
    // Emptied in place, because the fakes keep writing to this same array.
    events.length = 0;
    nativeOpen.mockImplementation(async ({ url }) => void events.push(`native ${url}`));
    vi.spyOn(window, 'open').mockImplementation((url, target) => {
      events.push(`${target} ${url}`);
      return opened as unknown as Window;
    });
  });

  // The last column is the first word of the expected entry: a window target, or `native` or
  // `frame` for the fakes.
  it.each([
    ['openExternalLinkInApp', 'web', '_blank'],
    ['openExternalLinkInApp', 'android', 'native'],
    ['openExternalLinkInDefaultBrowser', 'web', '_blank'],
    ['openExternalLinkInDefaultBrowser', 'android', '_blank'],
    ['openExternalLinkInDefaultBrowser', 'ios', '_top'],
    ['openExternalLinkInCurrentTab', 'web', '_self'],
    ['openExternalLinkInModal', 'web', 'frame'],
  ] as const)('%s on %s publishes the link, then opens it in %s', async (operation, system, target) => {
    await browserOn(system)[operation]('https://site.example');
    // The native browser is imported lazily and the service doesn't wait for it, so its entry can
    // arrive after the operation has returned.
    await vi.waitFor(() => expect(events).toHaveLength(2));
    expect(events).toEqual(['announced https://site.example', `${target} https://site.example`]);
  });

  it.each(OPERATIONS)('%s refuses a link that would run a script', async (operation) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    // The URL parser drops the leading space and the line break, which leaves `javascript:`. The
    // empty list shows that the link was neither published nor opened.
    await browserOn('web')[operation](' java\nscript:alert(1)');
    expect(events).toEqual([]);
  });

  it('focuses the new window and removes its access to the app', () => {
    browserOn('web').openExternalLinkInDefaultBrowser('https://site.example');
    expect(opened.focus).toHaveBeenCalled();
    expect(opened.opener).toBeNull();
  });

  it('does not fail if the browser blocks the new window', () => {
    // `window.open` returns `null` for a blocked window, which has no opener to clear and can't be
    // focused.
    vi.mocked(window.open).mockReturnValue(null);
    expect(() => browserOn('web').openExternalLinkInDefaultBrowser('https://site.example')).not.toThrow();
  });
});
