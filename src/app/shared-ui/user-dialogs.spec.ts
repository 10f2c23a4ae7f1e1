import { TestBed } from '@angular/core/testing';
import { Modals } from '../core/overlays/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { ANA, BORIS } from '../../testing/session-fixture';
import { OverlayService } from '../core/overlays/overlay-service';
import { AuthService } from '../core/session/auth-service';
import { UserInfoService } from '../core/user/user-info-service';
import { UserDialogs } from './user-dialogs';

describe('the dialogs about a user', () => {
  const alert = vi.fn();
  /** The names of those on the screen. */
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

  it('open once each, however many ask, and again when they were closed', async () => {
    await Promise.all([dialogs.open('a', load), dialogs.open('a', load), dialogs.open('b', load)]);
    expect(shown).toEqual(['a', 'b']);
    await dialogs.close('a');
    await dialogs.open('a', load);
    expect(shown).toEqual(['b', 'a']);
  });

  it('close a question that its user has left open, also one that was still on its way', async () => {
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

  it('go with their user, even those that are still on their way', async () => {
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

  it('go when the session is lost, even if their user comes back with the next one', async () => {
    await dialogs.open('a', load);
    TestBed.inject(AuthService).sessionExpired();
    expect(shown).toEqual([]);
  });

  it('say so when they do not come, and can be asked for again', async () => {
    await dialogs.open('a', () => Promise.reject(new Error('offline')));
    expect(alert).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message: 'page_not_opened' }));
    await dialogs.open('a', load);
    expect(shown).toEqual(['a']);
  });
});
