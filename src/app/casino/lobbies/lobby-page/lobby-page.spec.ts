import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { NEVER, Subscription } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { FaziJackpotService } from '../../jackpots/providers/fazi-jackpot-service';
import { DgaService } from '../../live-tables/dga-service';
import { LobbyHandlerService } from '../lobby-handler-service';
import { LobbyPage } from './lobby-page';

afterEach(() => vi.useRealTimers());

it('connects the live tables again when the user returns from another lobby', () => {
  vi.useFakeTimers();
  let isConnected = false;
  const tables = { connect: () => (isConnected = true), disconnect: () => (isConnected = false) };
  const handler = {
    init: () => undefined,
    getLobbyStateObservable: () => NEVER,
    getScrollPageToTopObs: () => NEVER,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { data: {} }, paramMap: NEVER } },
      { provide: DgaService, useValue: tables },
      { provide: FaziJackpotService, useValue: { getFaziJackpot: () => new Subscription() } },
      { provide: LobbyHandlerService, useValue: handler },
    ],
  });
  TestBed.overrideComponent(LobbyPage, { set: { imports: [], template: '' } });
  const [first, second] = [TestBed.createComponent(LobbyPage), TestBed.createComponent(LobbyPage)];
  first.componentInstance.ionViewWillEnter();
  second.componentInstance.ionViewWillEnter();
  first.componentInstance.ionViewWillLeave();
  vi.advanceTimersByTime(2000);
  expect(isConnected).toBe(true);

  first.componentInstance.ionViewWillEnter();
  second.componentInstance.ionViewWillLeave();
  vi.advanceTimersByTime(2000);
  second.destroy();
  expect(isConnected).toBe(true);
  first.destroy();
  expect(isConnected).toBe(false);
});
