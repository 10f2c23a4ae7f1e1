import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject } from 'rxjs';
import { expect, it } from 'vitest';
import { KeroService } from '../../live/flash-bets/kero-service';
import { NavService } from '../../routing/nav-service';
import { TicketServiceLoader } from '../../tickets/ticket-service-loader';
import { CasinoMenuEntries } from '../../casino/casino-menu-entries';
import { Drawers } from '../drawers';
import { NavBottom } from './nav-bottom';

const entry = { name: 'Casino', icon: '', address: '/casino' };

it.each([
  [0, undefined, 0, false, 'global.ticket', 'footer-links-bottom--0'],
  [1, 2, 1, false, '1 2.00', 'footer-links-bottom--1'],
  [12, 12345.678, 1, true, '12 12,345.68', 'footer-links-bottom--2'],
  [20, 1_000_000, 3, true, '20 1,000,000.00', ''],
  [20, 1_000_000.01, 2, true, '20 >1,000,000', ''],
])(
  'shows a slip with %s matches and odds of %s, beside %s casinos and flash bets: %s',
  async (matches, maxOdd, casinos, hasFlashBets, slip, size) => {
    const ticket = { maxOdd, getMatchesAsArray: () => Array(matches) };
    const shortcuts = signal(Array(casinos).fill(entry));
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: NavController, useValue: {} },
        { provide: Drawers, useValue: {} },
        { provide: CasinoMenuEntries, useValue: { shortcuts, hasTimedOut: () => false } },
        {
          provide: NavService,
          useValue: {
            getCurrentRouteUrlAsObservable: () => new BehaviorSubject({ currentRoute: '/casino/x' }),
          },
        },
        {
          provide: KeroService,
          useValue: {
            areEventsAvailableObservable: () => new BehaviorSubject(hasFlashBets),
            areEventsPending: () => false,
          },
        },
        { provide: TicketServiceLoader, useValue: { loaded: () => ({ getTicket: () => ticket }) } },
      ],
    });
    const fixture = TestBed.createComponent(NavBottom);
    await fixture.whenStable();
    const bar = (fixture.nativeElement as HTMLElement).querySelector('nav')!;
    const texts = [...bar.querySelectorAll('button')[1]!.children].map(({ textContent }) =>
      textContent.trim(),
    );
    expect(texts.filter(Boolean).join(' ')).toBe(slip);
    expect(bar.className).toBe(size);
    expect(bar.querySelectorAll('.selected')).toHaveLength(casinos);
  },
);
