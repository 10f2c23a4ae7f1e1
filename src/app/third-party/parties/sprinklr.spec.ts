import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import type { ContextWith } from '../party-context';
import { pageGlobals } from '../page-elements';
import { SprinklrChatService } from '../sprinklr-chat-service';
import { loadSprinklr, updateSprinklrUser } from './sprinklr';

const signed = { id: 'u1', hash: 'abc' };
const get = vi.fn();
const calls = () => (pageGlobals()['sprChat'] as { q: unknown[] }).q;
const widget = () => document.querySelector('script[src*="handshake"]')?.getAttribute('src');
let isLoggedIn: boolean;
const context = {
  enabled: 'true',
  host: 'https://chat.example',
  api: { get },
  authState: { isAuthenticated: () => isLoggedIn },
  parameters: { getIcParameterValue: () => 'app 1' },
} as unknown as ContextWith<'enabled' | 'host'>;

beforeEach(() => {
  isLoggedIn = false;
  get.mockReset().mockReturnValue(of(signed));
});
afterEach(() => {
  for (const name of ['sprChat', 'sprTeamChat', 'sprChatSettings']) delete pageGlobals()[name];
  document.head.replaceChildren();
});

it('loads for a guest and updates the user on login and logout', async () => {
  await loadSprinklr(context);
  expect(pageGlobals()['sprChatSettings']).toEqual({
    appId: 'app 1',
    skin: 'MODERN',
    clientContext: { _c_63ce41c3f2eb8a0f1dbe6770: ['False'] },
  });
  expect(widget()).toBe('https://chat.example/api/livechat/handshake/widget/app%201');
  isLoggedIn = true;
  await loadSprinklr(context);
  isLoggedIn = false;
  await updateSprinklrUser(context);
  expect(calls()).toEqual([['updateUserSettings', { user: signed }], ['updateUserSettings']]);
});

it('ignores a late signature of the previous user, and clears the user if signing fails', async () => {
  await loadSprinklr(context);
  isLoggedIn = true;
  const late = new Subject<object>();
  get.mockReturnValueOnce(late);
  const firstUpdate = updateSprinklrUser(context);
  await updateSprinklrUser(context);
  late.next({ id: 'former' });
  await firstUpdate;
  get.mockReturnValueOnce(throwError(() => new Error('down')));
  await updateSprinklrUser(context);
  expect(calls()).toEqual([['updateUserSettings', { user: signed }], ['updateUserSettings']]);
});

it('opens the chat once it has loaded if the user tapped earlier', async () => {
  const parameters = { ...context.parameters, isIcParameterOn: () => true };
  TestBed.configureTestingModule({
    providers: [
      { provide: InAppBrowserService, useValue: {} },
      { provide: ParameterUtils, useValue: parameters },
    ],
  });
  TestBed.inject(SprinklrChatService).open();
  await loadSprinklr(context);
  expect(widget()).toContain('/widget/app%201');
  expect(calls()).toEqual([['open']]);
});

it('does not load if disabled or if signing the user fails', async () => {
  await loadSprinklr({ ...context, enabled: 'false' });
  isLoggedIn = true;
  get.mockReturnValue(throwError(() => new Error('down')));
  await expect(loadSprinklr(context)).rejects.toThrow('down');
  expect([pageGlobals()['sprChatSettings'], widget()]).toEqual([undefined, undefined]);
});
