import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it } from 'vitest';
import { LiveMessageProcessorService } from '../../offer-data/live/live-message-processor-service';
import { LivePhase } from './live-phase';

describe('LivePhase', () => {
  const result = signal<object | undefined>(undefined);
  const header = signal<object | undefined>(undefined);

  beforeEach(() => {
    const live = { getLiveResults: () => result(), getLiveHeader: () => header() };
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: LiveMessageProcessorService, useValue: live }],
    });
  });

  function renderPhase(sport: string, score?: object, externalId?: string): string {
    const fixture = TestBed.createComponent(LivePhase);
    const kickOffTime = new Date(2026, 2, 1, 20, 5).getTime();
    Object.entries({ matchCode: 1, sport, kickOffTime }).forEach(([name, value]) =>
      fixture.componentRef.setInput(name, value),
    );
    header.set({ sport, externalId });
    fixture.detectChanges();
    result.set(score);
    fixture.detectChanges();
    return fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim();
  }

  it.each([
    ['S', undefined, undefined, '01.03 20:05'],
    ['S', { phase: 'NOT_STARTED' }, undefined, '01.03 20:05'],
    ['S', { phase: 'FIRST_HALF', currentMinute: 23 }, undefined, "23'"],
    ['S', { phase: 'EXTRATIME', currentMinute: 97 }, 'BR1', "97'"],
    ['S', { phase: 'EXTRATIME' }, 'BR1', ''],
    ['S', { phase: 'EXTRATIME', currentMinute: 97 }, 'XX1', 'match_live_status.EXTRATIME'],
    [
      'B',
      { phase: 'THIRD_QUARTER', remainingPeriodTime: 125 },
      undefined,
      'match_live_status.THIRD_QUARTER 02:05',
    ],
  ])('for sport %s, result %o and external id %s shows "%s"', (sport, score, externalId, text) => {
    expect(renderPhase(sport, score, externalId)).toBe(text);
  });
});
