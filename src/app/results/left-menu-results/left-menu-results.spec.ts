/*
 * Renders the menu with stub services and checks that a sport name replaces the code once it has
 * loaded.
 */
import { NO_ERRORS_SCHEMA, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { TranslationsService } from '../../core/texts/translations-service';
import { ResultsHandlerService } from '../results-handler-service';
import { LeftMenuResults } from './left-menu-results';

it('shows the names of the sports even if they load after the results', () => {
  const names = signal<Record<string, string>>({});
  const results = {
    getShowBusyAsObservable: () => of(false),
    getShowFavoriteAsObservable: () => of(false),
    getDateFilterAsObservable: () => of([]),
    getSportsAsObservable: () => of(['S']),
    getSelectedSportAsObservable: () => of('S'),
    getResultMapAsObservable: () => of(new Map()),
    getQueryStringAsObservable: () => of(null),
  };
  // Reads the signal while the template renders, so setting `names` later makes the view update.
  // Until then 'S' has no entry and the code itself is returned.
  const texts = { getSportName: (code: string) => names()[code] ?? code };
  TestBed.configureTestingModule({
    providers: [
      { provide: ResultsHandlerService, useValue: results },
      { provide: TranslationsService, useValue: texts },
    ],
  });
  // Without its imports the template keeps the child components as plain unknown elements, which
  // the schema allows, so their own dependencies need no stubs.
  TestBed.overrideComponent(LeftMenuResults, { set: { imports: [], schemas: [NO_ERRORS_SCHEMA] } });
  const menu = TestBed.createComponent(LeftMenuResults);
  // The first pass has to run with empty names, or the late arrival would not be tested.
  menu.detectChanges();
  names.set({ S: 'Football' });
  menu.detectChanges();
  expect(menu.nativeElement.querySelector('.name').textContent).toBe('Football');
});
