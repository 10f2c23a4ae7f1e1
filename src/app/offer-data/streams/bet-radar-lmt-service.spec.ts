import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { FirstScreen } from '../../core/start/first-screen';
import { BetRadarLmtService } from './bet-radar-lmt-service';

type Trackers = { SIR?: { (...call: unknown[]): void; q: unknown[][]; o: unknown }; SRLive?: unknown };
const page = window as unknown as Trackers;

function create(icParams: Record<string, string>, language = 'sr_ME'): BetRadarLmtService {
  TestBed.configureTestingModule({
    providers: [
      { provide: TranslateService, useValue: { getCurrentLang: () => language } },
      { provide: FirstScreen, useValue: { whenShown: () => Promise.resolve() } },
    ],
  });
  TestBed.inject(AppSettings).icParams = {
    lmtUrl: 'about:blank#$lang',
    lmt_url3: 'about:blank',
    lmt_sports: 'S,B',
    lmt3_sports: 'T',
    ...icParams,
  };
  return TestBed.inject(BetRadarLmtService);
}

describe('BetRadarLmtService', () => {
  afterEach(() => {
    delete page.SIR;
    delete page.SRLive;
    document.querySelectorAll('script[src^="about:"]').forEach((script) => script.remove());
  });

  it('tells which matches have a tracker', () => {
    const trackers = create({ enable_lmt3: 'true' });
    expect(trackers.lmtEnabled(5, 'S')).toBe(false);
    trackers.initLmt();
    trackers.initLmt3();
    const cases: [number | null, string][] = [[5, 'S'], [5, 'T'], [5, 'H'], [null, 'S']]; // prettier-ignore
    expect(cases.map(([id, sport]) => trackers.lmtEnabled(id, sport))).toEqual([true, true, false, false]);
    TestBed.inject(AppSettings).icParams!['enable_lmt3'] = 'yes';
    expect(trackers.lmtEnabled(5, 'T')).toBe(false);
  });

  it.each([
    ['sr_ME', 'srl'],
    ['en', 'en'],
  ])('loads the trackers of the language %s as "%s"', async (language, trackerLanguage) => {
    const trackers = create({}, language);
    trackers.initLmt();
    trackers.initLmt3('neutral');
    await Promise.resolve();
    expect(document.querySelector(`script[src="about:blank#${trackerLanguage}"]`)).not.toBeNull();
    expect(page.SIR!.o).toEqual({ language: trackerLanguage, theme: 'neutral' });
  });

  it('queues the calls of the newer widget until its script has loaded', () => {
    const trackers = create({});
    trackers.initLmt3();
    trackers.addWidget('T', 5, 'match', 'DESK', { layout: 'double' });
    trackers.removeWidget(undefined, 'T', 5, 'match');
    expect(page.SIR!.q).toEqual([
      [
        'addWidget',
        '#sr-scoreboard-5',
        'match.lmtPlus',
        {
          layout: 'double',
          matchId: 5,
          momentum: 'disable',
          scoreboard: 'compact',
          detailedScoreboard: 'disable',
        },
      ],
      ['removeWidget', '#sr-scoreboard-5'],
    ]);
  });

  it('stops the feeds of a classic widget before it removes the widget', () => {
    const [pauseFeeds, trigger, removeWidget] = [vi.fn(), vi.fn(), vi.fn()];
    page.SRLive = {
      addWidget: () => 'w1',
      getWidget: () => ({ pauseFeeds }),
      removeWidget,
      event: { trigger },
    };
    const trackers = create({});
    expect(trackers.addWidget('S', 5, 'match', 'MOBILE')).toBeUndefined();
    trackers.initLmt();
    const handle = trackers.addWidget('S', 5, 'match', 'MOBILE');
    trackers.removeWidget(handle, 'S', 5, 'match');
    expect(pauseFeeds).toHaveBeenCalled();
    expect(trigger).toHaveBeenCalledWith('eventpoller_stop', false, false, 'global');
    expect(removeWidget).toHaveBeenCalledWith('w1');
  });

  it('adds a classic widget when its script has loaded, unless it was removed before', () => {
    const trackers = create({});
    trackers.initLmt();
    const { classicScript } = trackers as unknown as { classicScript: HTMLScriptElement };
    trackers.removeWidget(trackers.addWidget('T', 5, 'match', 'MOBILE'), 'T', 5);
    trackers.addWidget('T', 6, 'match', 'MOBILE');
    const addWidget = vi.fn();
    page.SRLive = { addWidget };
    classicScript.dispatchEvent(new Event('load'));
    expect(addWidget.mock.calls.map(([{ config }]) => config.matchId)).toEqual([6]);
  });

  it('ignores an invalid script', () => {
    const trackers = create({});
    trackers.initLmt();
    page.SRLive = 'nonsense';
    expect(() => trackers.removeWidget(trackers.addWidget('T', 5, 'match', 'MOBILE'), 'T', 5)).not.toThrow();
  });
});
