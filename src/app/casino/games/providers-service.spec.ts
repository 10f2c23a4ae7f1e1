import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ProvidersService } from './providers-service';

it('loads the enabled providers, keeps them if a later request fails, and drops those that are removed', () => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  const service = TestBed.inject(ProvidersService);
  const requests = TestBed.inject(HttpTestingController);
  const ready: boolean[] = [];
  service.isProvidersDataReady().subscribe((isReady) => ready.push(isReady));
  const read = () => {
    service.pollEnabledProviders();
    return requests.expectOne(({ url }) => url.endsWith('/getEnabledProviders.json'));
  };
  const hasPoker = computed(() => service.isEnableProvider('PINPOKER'));
  expect(hasPoker()).toBe(false);

  read().flush({ PINPOKER: {}, GONE: null });
  expect(ready).toEqual([false, true]);
  vi.spyOn(console, 'warn').mockReturnValue();
  read().flush('', { status: 503, statusText: 'Unavailable' });

  const enabled = ['PINPOKER', 'GONE', 'pinpoker', 'constructor', '', null].filter((code) =>
    service.isEnableProvider(code),
  );
  expect(enabled).toEqual(['PINPOKER']);

  expect(hasPoker()).toBe(true);
  read().flush({});
  expect(hasPoker()).toBe(false);
});
