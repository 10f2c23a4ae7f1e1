import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { SportFilter } from './sport-filter';

it('keeps the selected sport while the list contains it, then selects all sports', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const strip = TestBed.createComponent(SportFilter);
  const chosen: (string | null)[] = [];
  strip.componentInstance.selectedSportOutput.subscribe((sport) => {
    chosen.push(sport);
    strip.componentRef.setInput('selectedSport', sport);
  });
  const offer = async (...sports: string[]) => {
    strip.componentRef.setInput('sports', sports);
    await strip.whenStable();
    return strip.nativeElement.querySelector('[aria-pressed=true]').className;
  };
  strip.componentRef.setInput('selectedSport', null);
  expect(await offer('S', 'B')).toContain('sport-all');
  strip.nativeElement.querySelector('.sport-B').click();
  expect(await offer('B', 'T')).toContain('sport-B');
  expect(await offer('S', 'T')).toContain('sport-all');
  expect(chosen).toEqual(['B', null]);
});
