/*
 * Tests the filter bar against the real filter service, with the stream setting and the bet
 * builder switched per case. It checks which buttons exist and that the bar and the service stay
 * in step.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { LiveTicketBuilderService } from '../../offer-data/filters/live-ticket-builder-service';
import { LiveFilter, LiveFilterService } from '../../offer-data/filters/live-filter-service';
import { LiveFilterBar } from './live-filter';

function create(enableMatchStream: string, betBuilder: boolean) {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: LiveTicketBuilderService, useValue: { isEnabled: () => betBuilder } },
    ],
  });
  // Must come before the component is created, because the bar reads its settings once, while its
  // fields are initialized.
  TestBed.inject(AppSettings).icParams = { enableMatchStream };
  const fixture = TestBed.createComponent(LiveFilterBar);
  fixture.detectChanges();
  const buttons = [...fixture.nativeElement.querySelectorAll('button')] as HTMLButtonElement[];
  // Returns the position of the marked button, or -1 if none is marked. Change detection runs
  // first, as the classes are otherwise out of date.
  const chosen = () => {
    fixture.detectChanges();
    return buttons.findIndex((button) => button.classList.contains('selected'));
  };
  return { buttons, chosen, filters: TestBed.inject(LiveFilterService) };
}

describe('LiveFilterBar', () => {
  // The counts include the buttons for all matches and for the tracker, which are there in every
  // case. Hence 2 is the minimum.
  it.each([
    ['true', true, 4],
    ['true', false, 3],
    ['false', false, 2],
  ])('shows only the available filters: stream %s, bet builder %s', (stream, betBuilder, count) => {
    expect(create(stream, betBuilder).buttons).toHaveLength(count);
  });

  it('sets the filter of all live lists, and follows changes made elsewhere', () => {
    const { buttons, chosen, filters } = create('true', true);
    expect(chosen()).toBe(0);
    buttons[2]!.click();
    expect([chosen(), filters.getSelectedLiveFilterAsValue()]).toEqual([2, LiveFilter.STREAM]);
    filters.resetAllFilters();
    expect(chosen()).toBe(0);
  });
});
