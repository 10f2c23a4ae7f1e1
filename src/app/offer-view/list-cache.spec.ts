/*
 * Checks the two promises of ListCache: a cached response comes before the fresh one within a
 * language, and simultaneous lists share one request.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { Observable, Subject, of, toArray } from 'rxjs';
import { ListCache } from './list-cache';

const cache = () => TestBed.inject(ListCache);

it('shows the last response first, if it is in the language of the user', () => {
  let language = 'sr';
  TestBed.configureTestingModule({
    providers: [{ provide: TranslateService, useValue: { getCurrentLang: () => language } }],
  });
  const ask = (answer: string) => {
    let shown: string[] = [];
    // The source completes at once, so the array is filled before it is returned.
    cache()
      .cachedThenFresh('top', of(answer))
      .pipe(toArray())
      .subscribe((answers) => (shown = answers));
    return shown;
  };
  expect([ask('Fudbal'), ask('Tenis')]).toEqual([['Fudbal'], ['Fudbal', 'Tenis']]);
  language = 'en';
  expect(ask('Football')).toEqual(['Football']);
});

it('sends one request for lists that need the same data at the same time, and a new one after that', () => {
  TestBed.configureTestingModule({
    providers: [{ provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } }],
  });
  // Stays open until the test completes it, which keeps the request pending while both lists
  // subscribe.
  const response = new Subject<string>();
  let asked = 0;
  const request = new Observable<string>((list) => {
    // Counts subscriptions to the source, each of which stands for one request.
    asked++;
    return response.subscribe(list);
  });
  const shown: string[] = [];
  const open = () =>
    cache()
      .cachedThenFresh('sports', request)
      .subscribe((sports) => shown.push(sports));
  const menu = open();
  open();
  // The second list still holds the shared request, so it goes on and delivers one value.
  menu.unsubscribe();
  response.next('Fudbal');
  expect([asked, shown]).toEqual([1, ['Fudbal']]);
  response.complete();
  // Completion removed the pending entry, so this subscribes to the source again and the count
  // becomes 2.
  open();
  expect(asked).toBe(2);
});
