import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { NotificationService } from '../../account/notifications/notification-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { NotificationBell } from './notification-bell';

it('keeps the number of unread notifications if the list fails to open', async () => {
  const clearNumberOfUnreadNotifications = vi.fn();
  const open = vi.fn().mockResolvedValueOnce(null).mockResolvedValueOnce({});
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: UserDialogs, useValue: { open } },
      {
        provide: NotificationService,
        useValue: { getUnreadNotifications: () => of(2), clearNumberOfUnreadNotifications },
      },
    ],
  });
  const fixture = TestBed.createComponent(NotificationBell);
  await fixture.whenStable();
  const bell = (fixture.nativeElement as HTMLElement).querySelector('button')!;
  for (const times of [0, 1]) {
    bell.click();
    await fixture.whenStable();
    expect(clearNumberOfUnreadNotifications).toHaveBeenCalledTimes(times);
  }
});
