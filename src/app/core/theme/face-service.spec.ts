/*
 * Follows a skin from the request for the index page to the style sheet links in the document
 * head. `face` creates the service with its settings, an update method requests the index page,
 * and `answer` delivers it. The tests dispatch the `load` and `error` events of the links by hand,
 * which lets them inspect the state between adding a sheet and its end. The document is shared by
 * all tests, so its head and title are reset before each one.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import { FaceService } from './face-service';

/**
 * Holds two mobile skins and a desk one, so a test can see that only the requested name is picked.
 * The script would change the title if it ran.
 */
const INDEX = `
  <link rel="stylesheet" href="kor-light-mobile.1.css">
  <link rel="stylesheet" href="kor-light-desk.1.css">
  <link rel="stylesheet" href="kor-dark-mobile.1.css">
  <script>document.title = 'ran'</script>`;

describe('FaceService', () => {
  let http: HttpTestingController;
  // A timer callback runs after the promise callbacks that are already queued, so the service's
  // short chains of awaits can finish first.
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const sheets = () => [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')];
  const shown = () => sheets().map((sheet) => new URL(sheet.href).pathname);
  // The default request is looked up at each call, which also checks that exactly one request for
  // the index page is pending.
  const answer = async (request = http.expectOne('/face/index.html'), page = INDEX) => {
    request.flush(page);
    await settled();
  };

  async function face(icParams: Record<string, string> = {}): Promise<FaceService> {
    // The service reads its address and client when it is created, so the settings must be filled
    // before it is injected.
    const settings = TestBed.inject(AppSettings);
    settings.application = 'MOBILE';
    settings.icParams = {
      vudo2FaceUrl: '/face',
      vudo2FacePrimary: 'kor-light',
      vudo2FaceSecondary: 'kor-dark',
      ...icParams,
    };
    const service = TestBed.inject(FaceService);
    // Gives the constructor time to read the stored skin before a test requests another.
    await settled();
    return service;
  }

  beforeEach(() => {
    document.head.replaceChildren();
    document.title = '';
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    http = TestBed.inject(HttpTestingController);
  });

  it('replaces the skin only when the new one has loaded, and runs no script of the skin site', async () => {
    const service = await face();
    const ready = vi.fn();
    service.isReady().subscribe(ready);
    service.updateMobileFace(false);
    await answer();
    service.updateMobileFace(true);
    await answer();
    // Both sheets stay in the head until the dark one reports that it has loaded; only then is the
    // light one removed.
    expect(shown()).toEqual(['/face/kor-light-mobile.1.css', '/face/kor-dark-mobile.1.css']);
    sheets()[1]!.dispatchEvent(new Event('load'));
    expect(shown()).toEqual(['/face/kor-dark-mobile.1.css']);
    expect(ready.mock.calls).toEqual([[false], [true]]);
    expect(document.title).toBe('');
  });

  it('applies only the skin that was requested last', async () => {
    const service = await face();
    service.updateDeskFace(false);
    service.updateMobileFace(true);
    const [first, second] = http.match('/face/index.html');
    expect(first!.cancelled).toBe(true);
    await answer(second);
    expect(shown()).toEqual(['/face/kor-dark-mobile.1.css']);
  });

  it('starts with the stored skin until the skin site has a newer one', async () => {
    // Stored before the service exists, because the constructor reads it. The key starts with the
    // application, here MOBILE.
    await TestBed.inject(Storage).set('MOBILE_css-theme', 'kor-light-mobile.0.css');
    const service = await face();
    expect(shown()).toEqual(['/face/kor-light-mobile.0.css']);
    expect(sheets()[0]!.id).toBe('kor-light-mobile');
    service.updateMobileFace(false);
    await answer();
    sheets()[1]!.dispatchEvent(new Event('load'));
    expect(shown()).toEqual(['/face/kor-light-mobile.1.css']);
    // The index page names the same file again, so no second link is added.
    service.updateMobileFace(false);
    await answer();
    expect(sheets()).toHaveLength(1);
  });

  it('retries a failed request, and keeps the current skin until the new one has loaded', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const service = await face();
    service.updateMobileFace(false);
    await answer();
    vi.useFakeTimers();
    service.updateMobileFace(true);
    http.expectOne('/face/index.html').flush('', { status: 502, statusText: 'gone' });
    await vi.advanceTimersByTimeAsync(1000);
    vi.useRealTimers();
    await answer();
    // The failed sheet is removed and its name forgotten. Otherwise the next request for the dark
    // skin would be ignored as already applied.
    sheets()[1]!.dispatchEvent(new Event('error'));
    expect(shown()).toEqual(['/face/kor-light-mobile.1.css']);
    service.updateMobileFace(true);
    await answer();
    expect(sheets()).toHaveLength(2);
  });

  it("adds the operator's favicons if they are enabled", async () => {
    await face({ loadFaceLinkIcons: 'true' });
    const icons = [...document.querySelectorAll<HTMLLinkElement>('link:not([rel=stylesheet])')];
    expect(icons).toHaveLength(9);
    // The folder `kor` is the part of "kor-light" before the dash. This icon has neither type nor
    // size, so both attributes are absent.
    expect(icons[3]!.outerHTML).toBe(
      '<link rel="apple-touch-icon" href="/face/assets/icon/kor/favicon/favicon-16x16.png">',
    );
  });

  it('stores the ticket theme; the first switch without a stored theme selects the light one', async () => {
    const service = await face();
    const themes: string[] = [];
    service.getBackgroundTicketSubject().subscribe((theme) => themes.push(theme));
    // The subject starts with the light theme. With nothing stored, the first switch selects light
    // again; the next two give dark and light, four values in all.
    for (let i = 0; i < 3; i++) await service.updateTicketTheme();
    expect(themes).toEqual(['light-ticket', 'light-ticket', 'dark-ticket', 'light-ticket']);
    expect(await TestBed.inject(Storage).get('ticket-theme')).toBe('light-ticket');
  });
});
