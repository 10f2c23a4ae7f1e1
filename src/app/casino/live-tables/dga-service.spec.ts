import { TestBed } from '@angular/core/testing';
import { ReplaySubject, firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { ScriptLoaderService } from '../../third-party/script-loader-service';
import { DgaService } from './dga-service';

const dga = {
  connect: vi.fn(),
  available: vi.fn(),
  subscribe: vi.fn(),
  disconnect: vi.fn(),
  onConnect: () => undefined as void,
  onMessage: (_: object) => undefined as void,
};
const loadDgaScript = vi.fn();
let loaded: ReplaySubject<boolean>;
let service: DgaService;

beforeEach(() => {
  vi.clearAllMocks();
  loaded = new ReplaySubject(1);
  Object.assign(globalThis, { dga });
  const scripts = { loadDgaScript, getDgaScriptLoadedAsObservable: () => loaded };
  TestBed.configureTestingModule({ providers: [{ provide: ScriptLoaderService, useValue: scripts }] });
  const settings = TestBed.inject(AppSettings);
  settings.icParams = { dgaScriptUrl: '/feed.js', dgaServerUrl: 'wss://tables', dgaCasinoID: 'k' };
  settings.parameterValueMap = { B_VALUTA: { value: 'din', level: '' } };
  service = TestBed.inject(DgaService);
});
afterEach(() => Reflect.deleteProperty(globalThis, 'dga'));

it('follows the tables once the script is loaded, and connects again after a disconnect', async () => {
  const first = service.connect();
  loaded.next(true);
  await first;
  dga.onConnect();
  expect([dga.connect.mock.calls, dga.available.mock.calls]).toEqual([[['wss://tables']], [['k']]]);

  dga.onMessage({ tableKey: ['t1'], tableId: 't9' });
  dga.onMessage({ tableKey: [], tableId: 't1', tableOpen: true });
  service.getGameInfo('t1');
  expect([service.isAvailable('t1'), service.isAvailable('t2')]).toEqual([true, false]);
  expect(service.descriptionOf('t1')?.tableOpen).toBe(true);
  expect(service.descriptionOf('t9')).toBeUndefined();
  expect(await firstValueFrom(service.getGameDescriptionObservable())).toMatchObject({ tableId: 't1' });
  expect(dga.subscribe.mock.calls).toEqual([['k', 't1', 'RSD']]);

  service.disconnect();
  await service.connect();
  expect([dga.connect.mock.calls.length, loadDgaScript.mock.calls.length]).toEqual([2, 1]);
});

it('does not connect if the lobby is closed before the script loads', async () => {
  const connecting = service.connect();
  service.disconnect();
  loaded.next(true);
  await connecting;
  expect(dga.connect).not.toHaveBeenCalled();
});

it('loads the script again for the next lobby if it has failed, and connects once', async () => {
  void service.connect();
  service.disconnect();
  const connecting = service.connect();
  loaded.next(true);
  await connecting;
  expect([loadDgaScript, dga.connect].map(({ mock }) => mock.calls.length)).toEqual([2, 1]);
});
