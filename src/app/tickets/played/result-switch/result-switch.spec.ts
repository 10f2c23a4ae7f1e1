import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { type Observable, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { FcmService } from '../../../account/push-messages/fcm-service';
import { ResultsNotificationService } from '../../../account/push-messages/results-notification-service';
import { SettingsService } from '../../../account/settings/settings-service';
import { ResultSwitch } from './result-switch';

interface Case {
  readonly permission: 'granted' | 'default' | 'denied' | 'missing';
  readonly token?: Observable<string | null>;
  readonly isTaken?: boolean;
  /** Whether the switch stays on, and the calls that were made. */
  readonly end: readonly [isOn: boolean, ...done: readonly string[]];
}

it.each<Case>([
  { permission: 'granted', end: [true, 'follow'] },
  { permission: 'granted', isTaken: false, end: [false, 'follow'] },
  { permission: 'missing', end: [false, 'not supported'] },
  { permission: 'denied', end: [false, 'denied'] },
  { permission: 'default', token: of('T'), end: [true, 'token T', 'settings T,false,false,false', 'follow'] },
  { permission: 'default', token: of(null), end: [false] },
  { permission: 'default', token: throwError(() => new Error('refused')), end: [false] },
])('subscribes to a match only if the browser allows notifications: %j', async (one) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { permission, token, isTaken = true, end } = one;
  const done: string[] = [];
  const followed = signal(false);
  const push = {
    isNotificationsEnabled: () => permission === 'granted',
    showNotSupportedMessage: () => permission === 'missing',
    openNotSupportedAlert: () => done.push('not supported'),
    showPermissionDeniedMessage: () => permission === 'denied',
    openPermissionDeniedAlert: () => done.push('denied'),
    showShouldEnableNotificationsMessage: () => permission === 'default',
    requestWebTokenObservable: () => token,
    setWebToken: (text: string) => done.push(`token ${text}`),
  };
  const results = {
    isMatchSubscribedForNotifications: () => followed(),
    isMatchScoreTypeSubscribedForNotifications: () => false,
    subscribeMatchForNotification: async () => {
      done.push('follow');
      followed.set(isTaken);
    },
  };
  const settings = {
    updateNotificationSettings: (...all: readonly unknown[]) => done.push(`settings ${all.join(',')}`),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: FcmService, useValue: push },
      { provide: ResultsNotificationService, useValue: results },
      { provide: SettingsService, useValue: settings },
    ],
  });
  const fixture = TestBed.createComponent(ResultSwitch);
  fixture.componentRef.setInput('ticket', {});
  fixture.componentRef.setInput('match', { code: 1 });
  await fixture.whenStable();
  const box = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  box.click();
  await vi.waitFor(async () => {
    await fixture.whenStable();
    expect([box.checked, ...done]).toEqual(end);
  });
});
