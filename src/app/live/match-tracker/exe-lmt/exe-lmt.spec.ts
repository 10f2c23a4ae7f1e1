/*
 * Renders the tracker component with pairs of match ids and compares the address of its iframe
 * with the expected one. The rows cover the choice between the two ids, the filling of the address
 * templates and the cases in which no iframe may appear.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { describe, expect, it } from 'vitest';
import { AppSettings } from '../../../core/settings/app-settings';
import { LocaleStateService } from '../../../core/texts/locale-state-service';
import { ExeLmt } from './exe-lmt';

describe('ExeLmt', () => {
  // "BA_77_1" gives 77, the part after the first underscore. "BA" has no such part and "BA_0"
  // gives "0", so both end without an id, and the "9" beside "BA" isn't used instead.
  it.each([
    ['BA_77_1', undefined, false, '/lmt?w=100&id=77&again=$externalId$&l=sr_ME'],
    ['BA_77', undefined, true, '/stat?id=77&bg=335E0A'],
    ['BG_5', '9', false, '/lmt?w=100&id=9&again=$externalId$&l=sr_ME'],
    ['BG_5', undefined, false, null],
    ['BG_5', 'BA_9', false, null],
    ['BA', '9', false, null],
    ['BA_0', undefined, false, null],
    [undefined, '9', true, '/stat?id=9&bg=335E0A'],
  ])('for match %s/%s (statistics: %s) loads %s', (externalMatchId, exefeedLiveId, showStat, address) => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    TestBed.inject(TranslateService).use('sr_ME');
    TestBed.inject(LocaleStateService).setLocale('sr_ME');
    // The tracker's template contains $externalId$ twice to show that only the first one is filled
    // in.
    TestBed.inject(AppSettings).icParams = {
      exefeedLMTbaseUrl: '/lmt?w=$width$&id=$externalId$&again=$externalId$&l=$language$',
      exefeedLMTStatBaseUrl: '/stat?id=$externalId$&bg=$backgroundc$',
    };
    const fixture = TestBed.createComponent(ExeLmt);
    for (const [name, value] of Object.entries({ externalMatchId, exefeedLiveId, showStat }))
      fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    const frame = (fixture.nativeElement as HTMLElement).querySelector('iframe');
    // Without an iframe the optional chain gives undefined, which becomes null to match the rows
    // that expect no address.
    expect(frame?.getAttribute('src') ?? null).toBe(address);
  });
});
