import { TestBed } from '@angular/core/testing';
import { signal } from '@angular/core';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { TicketServiceLoader } from '../../tickets/ticket-service-loader';
import { LiveOdd } from './live-odd';

describe('LiveOdd', () => {
  const isOnTicket = signal(false);

  beforeEach(() => {
    vi.useFakeTimers();
    isOnTicket.set(false);
    const loaded = () => ({ hasLiveBetPickCodeForMatch: () => isOnTicket() });
    TestBed.configureTestingModule({
      providers: [{ provide: TicketServiceLoader, useValue: { loaded } }],
    });
  });
  afterEach(() => vi.useRealTimers());

  it('highlights a rise or fall for three seconds, but not if the odd was missing before', () => {
    const fixture = TestBed.createComponent(LiveOdd);
    const show = (odd: number | null, after = 0) => {
      vi.advanceTimersByTime(after);
      fixture.componentRef.setInput('oddValue', odd);
      fixture.detectChanges();
      const button: HTMLElement = fixture.nativeElement.querySelector('button');
      const state = ['up', 'down', 'off'].find((name) => button.classList.contains(name));
      return `${button.querySelector('b')!.textContent} ${state}`;
    };
    expect(show(1.85)).toBe('1.85 off');
    expect(show(1.9)).toBe('1.90 up');
    expect(show(1.8, 2000)).toBe('1.80 down');
    expect(show(1.8, 1000)).toBe('1.80 off');
    expect(show(null, 3000)).toBe('- off');
    expect(show(2.2)).toBe('2.20 off');
  });

  it('keeps its caption and stays selected while it is locked', () => {
    const fixture = TestBed.createComponent(LiveOdd);
    const inputs = { oddValue: 1.85, caption: 'X', locked: true, matchCode: 1, liveBetPickCode: 2 };
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    isOnTicket.set(true);
    fixture.detectChanges();
    const button: HTMLElement = fixture.nativeElement.querySelector('button');
    expect(button.textContent!.replace(/\s+/g, ' ').trim()).toBe('X -');
    expect([...button.classList]).toEqual(expect.arrayContaining(['locked', 'active-odd']));
    isOnTicket.set(false);
    fixture.detectChanges();
    expect(button.classList).not.toContain('active-odd');
  });
});
