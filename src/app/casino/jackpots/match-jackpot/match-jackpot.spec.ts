import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { expect, it } from 'vitest';
import { VudoApi } from '../../../core/requests/vudo-api';
import { AppSettings } from '../../../core/settings/app-settings';
import { JackpotHelperService } from '../jackpot-helper-service';
import { MatchJackpot } from './match-jackpot';

const MATCH = 12;

it('shows the jackpot of the match, then the amount that was won, even if the push of the win was missed', async () => {
  /** The platform's responses. */
  let matches = `7#${MATCH}`;
  let values: object = {};
  const groups = () => [
    {
      category: 'SB',
      sortValue: '1',
      jackpotConfigList: [{ id: 31, jackpotType: 'sb_event_live', jackpotOnLiveMatches: matches }],
    },
  ];
  const get = (path: string) => of(path.endsWith('ByGroups.json') ? groups() : { 31: values });
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: VudoApi, useValue: { get } }],
  });
  TestBed.inject(AppSettings).parameterValueMap = { ACTIVE_JACKPOT_GROUPS: { value: 'SB', level: 'ROOT' } };
  const run = (jackpotId: number, amount: number, status = 0) => ({
    jackpotId,
    jackpotConfigId: 31,
    amount,
    status,
  });
  const fixture = TestBed.createComponent(MatchJackpot);
  fixture.componentRef.setInput('matchId', MATCH);
  const shown = async () => {
    await TestBed.inject(JackpotHelperService).loadJackpotConfigs();
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelector('.spoken, [role=status]')?.textContent;
  };

  values = { activeJackpot: run(1, 5000) };
  expect(await shown()).toBe('5,000.00');
  values = { activeJackpot: run(1, 5000, 1), winningJackpot: run(1, 5000, 1) };
  expect(await shown()).toBe('JACKPOT 5,000.00');
  // The next run is played on another match.
  matches = '7';
  values = { activeJackpot: run(2, 100) };
  expect(await shown()).toBe('JACKPOT 5,000.00');
  matches = String(MATCH);
  expect(await shown()).toBe('100.00');
});
