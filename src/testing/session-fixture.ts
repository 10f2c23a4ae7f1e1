import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { vi } from 'vitest';
import { AuthStateService } from '../app/core/session/auth-state-service';
import { httpSessionInterceptor } from '../app/core/session/http-session-interceptor-service';
import { NavigationService } from '../app/core/session/navigation-service';
import { VersionInfoService } from '../app/core/session/version-info-service';
import { AppSettings, type Properties } from '../app/core/settings/app-settings';
import { UserInfoService } from '../app/core/user/user-info-service';

/** Sets up the real session services with a fake backend. All requests pass the session interceptor. */
export function setUpSession(properties: Properties = {}) {
  const goHome = vi.fn().mockResolvedValue(true);
  const getClientVersion = () => ({ key: 'mobileVersion', value: '4.2' });
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors([httpSessionInterceptor])),
      provideHttpClientTesting(),
      provideTranslateService(),
      { provide: NavigationService, useValue: { goHome } },
      { provide: VersionInfoService, useValue: { getClientVersion } },
    ],
  });
  const settings = TestBed.inject(AppSettings);
  settings.baseUrl = '';
  settings.properties = { instanceCode: 'korrs', context: 'vudo', context_vudo2: 'restapi', ...properties };
  TestBed.inject(TranslateService).use('en');
  return {
    goHome,
    settings,
    platform: TestBed.inject(HttpTestingController),
    authState: TestBed.inject(AuthStateService),
    userInfo: TestBed.inject(UserInfoService),
  };
}

/** Returns the single request of an operation as one line: method, path below "/vudo", body. */
export function describeRequest(operation: Observable<unknown>): string {
  operation.subscribe();
  const { request } = TestBed.inject(HttpTestingController).expectOne(() => true);
  const address = request.urlWithParams.replace(/[?&]mobileVersion=4\.2/, '').replace('/vudo', '');
  const body = typeof request.body === 'object' ? request.serializeBody() : request.body;
  return [request.method, address, body].filter(Boolean).join(' ');
}

/** Waits until resolved promises and timers that are due have run. */
export const settled = () => new Promise((resolve) => setTimeout(resolve));

export const ANA = { uuid: 'u-ana', username: 'ana', group: 'G', location: 'L' };
export const BORIS = { uuid: 'u-boris', username: 'boris', group: 'G', location: 'L' };
