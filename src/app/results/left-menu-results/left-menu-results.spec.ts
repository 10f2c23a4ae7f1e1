import { NO_ERRORS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ReplaySubject, of } from 'rxjs';
import { expect, it } from 'vitest';
import { TranslationsService } from '../../core/texts/translations-service';
import { ResultsHandlerService } from '../results-handler-service';
import { LeftMenuResults } from './left-menu-results';

it('shows the names of the sports even if they load after the results', () => {
  const names = new Map<string, string>();
  const namesReady = new ReplaySubject<void>(1);
  const results = {
    getShowBusyAsObservable: () => of(false),
    getShowFavoriteAsObservable: () => of(false),
    getDateFilterAsObservable: () => of([]),
    getSportsAsObservable: () => of(['S']),
    getSelectedSportAsObservable: () => of('S'),
    getResultMapAsObservable: () => of(new Map()),
    getQueryStringAsObservable: () => of(null),
  };
  const texts = {
    getSportName: (code: string) => names.get(code) ?? code,
    isSportDataReady: () => namesReady,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ResultsHandlerService, useValue: results },
      { provide: TranslationsService, useValue: texts },
    ],
  });
  TestBed.overrideComponent(LeftMenuResults, { set: { imports: [], schemas: [NO_ERRORS_SCHEMA] } });
  const menu = TestBed.createComponent(LeftMenuResults);
  menu.detectChanges();
  names.set('S', 'Football');
  namesReady.next();
  menu.detectChanges();
  expect(menu.nativeElement.querySelector('.name').textContent).toBe('Football');
});
