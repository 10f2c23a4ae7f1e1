/*
 * Checks that LastAnswers repeats the previous answer before the new one, separately for each
 * language.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { of, toArray } from 'rxjs';
import { LastAnswers } from './last-answers';

it('shows what was last known first, in the language of the user', () => {
  let language = 'sr';
  TestBed.configureTestingModule({
    providers: [{ provide: TranslateService, useValue: { getCurrentLang: () => language } }],
  });
  const ask = (answer: string) => {
    let shown: string[] = [];
    // The source emits and completes synchronously, so the collected answers are there before the
    // function returns.
    TestBed.inject(LastAnswers)
      .andNew('top', of(answer))
      .pipe(toArray())
      .subscribe((answers) => (shown = answers));
    return shown;
  };
  expect([ask('Fudbal'), ask('Tenis')]).toEqual([['Fudbal'], ['Fudbal', 'Tenis']]);
  // The language is part of the key, so the Serbian answers are not found.
  language = 'en';
  expect(ask('Football')).toEqual(['Football']);
});
