import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { LobbyService } from '../../casino/lobbies/lobby-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { TicketService } from '../../tickets/ticket-service';
import { WidgetsService } from './widgets-service';

const matches = signal<unknown[]>([]);
const navigateForward = vi.fn();
const settings: Record<string, string> = {
  'externalLinks.ticketBannerFrame': 'https://casino.example/banner',
  rocketman_widget_url: 'https://rocketman.example/?jackpots=GS',
};

beforeEach(() => {
  matches.set([]);
  navigateForward.mockReset();
  const game = { provider: 'ELBET', gid: 7, gameName: 'Rocketman' };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavController, useValue: { navigateForward } },
      { provide: LobbyService, useValue: { getCasinoGameByIdAndProvider: () => of(game) } },
      {
        provide: ParameterUtils,
        useValue: {
          getIcParameterValue: (key: string) => settings[key],
          getParameterValue: (key: string) => (key === 'B_VALUTA' ? 'din' : 'rocketman'),
        },
      },
      { provide: TicketService, useValue: { getTicket: () => ({ getMatchesAsArray: () => matches() }) } },
    ],
  });
});

it('provides a banner only while the bet slip is empty', () => {
  const banners: (string | null)[] = [];
  TestBed.inject(WidgetsService)
    .getTicketBannerChangesAsObserable()
    .subscribe((address) => banners.push(address));
  TestBed.tick();
  matches.set([{}]);
  TestBed.tick();
  matches.set([]);
  TestBed.tick();
  const address = settings['externalLinks.ticketBannerFrame'];
  expect(banners).toEqual([address, null, address]);
});

it('opens the game on a message from the widget, and ignores other origins and messages', () => {
  const widgets = TestBed.inject(WidgetsService);
  const frame = document.createElement('iframe');
  widgets.onLoadRocketmanWidget(frame);
  widgets.onLoadRocketmanWidget(frame);
  expect(frame.style.height).toBe('172px');

  const say = (data: unknown, origin: string) =>
    window.dispatchEvent(new MessageEvent('message', { data, origin }));
  say('rocketman.click', 'https://other.example');
  say({ type: 'rocketman.click' }, 'https://rocketman.example');
  expect(navigateForward).not.toHaveBeenCalled();
  say('rocketman.click', 'https://rocketman.example');
  expect(navigateForward).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('ELBET/7/rocketman'));
});
