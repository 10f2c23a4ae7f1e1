/*
 * Runs `OdFeedService` against a fake HTTP backend and a subject of push frames, and records the
 * answers for one feed code in `emitted`. The steps build on each other, so an expected list
 * contains the values of the steps before it. A flushed response takes effect at once, while a
 * pushed frame is waited for.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { PushFrame } from '../../core/push/push-frame';
import { OdFeedService } from './od-feed-service';

it('uses loaded and pushed feed states, and keeps them if a request fails', async () => {
  const frames = new Subject<PushFrame>();
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting()],
  });
  const service = TestBed.inject(OdFeedService);
  const http = TestBed.inject(HttpTestingController);
  const answer = () => http.expectOne(({ url }) => url.endsWith('/offer/sr/feed'));
  const emitted: boolean[] = [];
  service.odFeedDisabledForCode('BR').subscribe((isDisabled) => emitted.push(isDisabled));
  service.init(frames);

  service.reload('sr');
  answer().flush({ BR: { code: 'BR', manualBetDisabled: true } });
  // This record replaces the loaded one as a whole. It has no `manualBetDisabled`, so betting is
  // enabled again.
  const feed = JSON.stringify({ code: 'BR', status: 'U' });
  frames.next({ headers: { ZIP: 'F' }, body: JSON.stringify({ body: feed }) });
  await vi.waitFor(() => expect(emitted).toEqual([false, true, false]));

  vi.spyOn(console, 'error').mockReturnValue();
  service.reload('sr');
  answer().flush('', { status: 500, statusText: 'down' });
  service.reload('sr');
  answer().flush({ BR: { code: 'BR', manualBetDisabled: true } });
  // The failed request emits nothing. The next `reload` forgets the pushed state, so the loaded
  // one counts again.
  expect(emitted).toEqual([false, true, false, true]);

  // A state that is pushed while a request is running is newer than its response.
  service.reload('sr');
  // Pushed after `reload`, so it overrides the response below.
  frames.next({ headers: { ZIP: 'F' }, body: JSON.stringify({ body: feed }) });
  await vi.waitFor(() => expect(emitted.at(-1)).toBe(false));
  answer().flush({ BR: { code: 'BR', manualBetDisabled: true } });
  expect(emitted.at(-1)).toBe(false);
});
