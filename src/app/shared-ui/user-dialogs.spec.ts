import { TestBed } from '@angular/core/testing';
import { Modals } from '../core/overlays/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../testing/session-fixture';
import { OverlayService } from '../core/overlays/overlay-service';
import { AuthService } from '../core/session/auth-service';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from './user-dialogs';

describe('UserDialogs', () => {
  const alert = vi.fn();
  /** Names of the open dialogs. */
  let shown: string[];
  let dialogs: UserDialogs;
  let user: UserInfoService['iUserInfoData'];

  beforeEach(() => {
    shown = [];
    alert.mockReset();
    const create = async ({ id }: { id: string }) => {
      const closed = Promise.withResolvers<void>();
      const dismiss = async () => {
        shown = shown.filter((name) => name !== id);
        closed.resolve();
      };
      const remove = vi.fn();
      return { present: async () => shown.push(id), dismiss, remove, onDidDismiss: () => closed.promise };
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Modals, useValue: { create } },
        { provide: OverlayService, useValue: { alert } },
      ],
    });
    user = TestBed.inject(UserInfoService).iUserInfoData;
    user.next(ANA);
    dialogs = TestBed.inject(UserDialogs);
  });

  const load = async () => ({ component: 'div' });

  it('opens each dialog only once at a time, and again after it was closed', async () => {
    await Promise.all([dialogs.open('a', load), dialogs.open('a', load), dialogs.open('b', load)]);
    expect(shown).toEqual(['a', 'b']);
    await dialogs.close('a');
    await dialogs.open('a', load);
    expect(shown).toEqual(['b', 'a']);
  });

  it('closes an unanswered question when the user changes, even if it is still opening', async () => {
    const dismiss = vi.fn();
    const created = Promise.withResolvers<object>();
    alert.mockReturnValue(created.promise);
    const answered = dialogs.ask({ message: 'Password?' });
    user.next({ ...ANA, amlBlocked: true });
    user.next(BORIS);
    const closed = Promise.withResolvers<object>();
    dismiss.mockImplementation(() => closed.resolve({ role: undefined }));
    created.resolve({ dismiss, onDidDismiss: () => closed.promise });
    expect(await answered).toEqual({ role: undefined });
    user.next(null);
    expect(dismiss).toHaveBeenCalledOnce();
  });

  it('closes all dialogs when the user changes, even those that are still loading', async () => {
    await dialogs.open('a', load);
    const late = Promise.withResolvers<{ component: string }>();
    const opened = dialogs.open('b', () => late.promise);
    user.next({ ...ANA, amlBlocked: true });
    expect(shown).toEqual(['a']);
    user.next(BORIS);
    late.resolve({ component: 'div' });
    await opened;
    expect(shown).toEqual([]);

    const drawn = dialogs.open('c', load);
    await load();
    user.next(ANA);
    await drawn;
    expect(shown).toEqual([]);
  });

  it('closes all dialogs when the session expires, even if the same user logs in again', async () => {
    await dialogs.open('a', load);
    TestBed.inject(AuthService).sessionExpired();
    expect(shown).toEqual([]);
  });

  it('shows an error if a dialog fails to load, and can open it later', async () => {
    await dialogs.open('a', () => Promise.reject(new Error('offline')));
    expect(alert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message: 'page_not_opened' }));
    await dialogs.open('a', load);
    expect(shown).toEqual(['a']);
  });
});
