import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { UserNotification } from '../../account/notifications/user-notification';
import { FcmService } from '../../account/push-messages/fcm-service';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { NotificationsModal } from './notifications-modal';

describe('NotificationsModal', () => {
  const openTicketNotificationModal = vi.fn();
  let fixture: ComponentFixture<NotificationsModal>;

  beforeEach(() => {
    openTicketNotificationModal.mockClear();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: UserDialogs, useValue: {} },
        { provide: FcmService, useValue: { openTicketNotificationModal } },
      ],
    });
    fixture = TestBed.createComponent(NotificationsModal);
  });

  /**
   * Renders one notification. Returns its button (`null` if it can't be tapped) and the length of the visible
   * text.
   */
  async function row(notification: Partial<UserNotification>) {
    const notifications = [{ uuid: 'n', title: 'T', createdTime: 0, ...notification }];
    fixture.componentRef.setInput('notifications', notifications);
    await fixture.whenStable();
    const element = (fixture.nativeElement as HTMLElement).querySelector('li')!;
    const shown = () => element.querySelector('.body')!.textContent.length;
    const tap = async () => {
      element.querySelector('button')?.click();
      await fixture.whenStable();
      return shown();
    };
    return { button: element.querySelector('button'), shown, tap };
  }

  it('shows a text of 120 characters in full', async () => {
    const { button, shown } = await row({ notificationType: 'DEPOSIT', body: 'x'.repeat(120) });
    expect([button, shown()]).toEqual([null, 120]);
  });

  it('cuts a longer text, and expands or collapses it when it is tapped', async () => {
    const { shown, tap } = await row({ notificationType: 'DIRECT', body: 'x'.repeat(121) });
    expect([shown(), await tap(), await tap()]).toEqual([120, 121, 120]);
  });

  it.each([
    ['BET', { ticketUuid: 't1' }, [['t1']]],
    ['PAYOUT', { ticketUuid: 't2' }, [['t2']]],
    ['PAYOUT', null, []],
  ] as const)(
    'shows the full text of a %s notification and opens its ticket',
    async (notificationType, data, opened) => {
      const { tap } = await row({ notificationType, data, body: 'x'.repeat(300) });
      expect(await tap()).toBe(300);
      expect(openTicketNotificationModal.mock.calls).toEqual(opened);
    },
  );

  it('shows a message if there are no notifications', async () => {
    await fixture.whenStable();
    expect(fixture.nativeElement.textContent).toContain('no_notifications');
  });
});
