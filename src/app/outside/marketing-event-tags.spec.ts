import { TestBed } from '@angular/core/testing';
import { type Event, NavigationStart, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { UserInfoService } from '../core/user/user-info-service';
import { pageGlobals } from './page-elements';
import { ScriptLoaderService } from './script-loader-service';

const MATCH = { id: 1, home: `O'Hara`, away: 'B', kickOffTime: 0, leagueName: 'L', sport: 'S' };
const GAME = { externalGameID: 'g', gameName: 'G', provider: 'P', type: { desc: 'Slots' } };

describe('events for the advertising parties', () => {
  let tags: ScriptLoaderService;
  let settings: AppSettings;
  let navigation: Subject<Event>;
  let told: unknown[][];
  const commands = ['gtag', 'fbq', '_oktrk', 'esk'];
  const ids = () => [...document.querySelectorAll('[id]')].map(({ id }) => id);

  beforeEach(() => {
    document.head.replaceChildren();
    document.body.replaceChildren();
    navigation = new Subject();
    told = [];
    for (const name of commands) pageGlobals()[name] = (...values: unknown[]) => told.push([name, ...values]);
    pageGlobals()['srtmCommands'] = told;
    TestBed.configureTestingModule({
      providers: [
        { provide: UserInfoService, useValue: { getIUserInfo: async () => ({ uuid: 'u1' }) } },
        { provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } },
        { provide: Router, useValue: { events: navigation } },
      ],
    });
    settings = TestBed.inject(AppSettings);
    settings.properties = {
      googleTagsId: 'AW-1',
      'outsideTag.googleTags.registration': 'step-1',
      'outsideTag.googleTags.deposit': 'paid',
      ga4TagManager: 'GTM',
      clickDimensionTagsId: 'ok',
      conversationTagId: 'esk',
      sportradarTagsId: 'srt',
    };
    tags = TestBed.inject(ScriptLoaderService);
  });
  afterEach(() => {
    for (const name of [...commands, 'srtmCommands']) delete pageGlobals()[name];
  });

  const conversion = ['gtag', 'event', 'conversion'];
  it.each<[string, () => unknown, unknown[] | object]>([
    ['gt_script_regis', () => tags.loadGoogleTagRegistration(), [...conversion, { send_to: 'AW-1/step-1' }]],
    [
      'gt_script_deposit',
      () => tags.loadGoogleTagDeposit(null, 50, 't1', 'km'),
      [...conversion, { send_to: 'AW-1/paid', value: '50', currency: 'BAM', transaction_id: 't1' }],
    ],
    ['fbp_script_reg_start', () => tags.loadFBPixelRegistrationStart(), ['fbq', 'track', 'Lead']],
    [
      'fbp_script_deposit',
      () => tags.loadFBPixelDeposit(20.5, 'din'),
      ['fbq', 'track', 'Purchase', { value: '20.5', currency: 'RSD' }],
    ],
    ['fbp_script_deposit', () => tags.loadFBPixelDeposit(0, null), ['fbq', 'track', 'Purchase', {}]],
    [
      'cdt_script_reg_finish',
      () => tags.loadClickDimensionRegistrationFinish(),
      ['_oktrk', 'send', { tag: 'Registration', value: 'finish', email: 'u1' }],
    ],
    ['conversation_tag_script', () => tags.loadConversationTagScript(), ['esk', 'track', 'Conversion']],
    [
      'srt_script_login',
      () => tags.loadSportradarLogin('u1'),
      { event: 'track.user.login', payload: { action: 'complete', userId: 'u1' } },
    ],
    [
      'srt_script_first_deposit',
      () => tags.loadSportradarFirstDeposit('u1', 't1', 0, 'din'),
      {
        event: 'track.betting.deposit',
        payload: {
          action: 'created',
          label: 'first_deposit',
          userId: 'u1',
          transactionId: 't1',
          currency: 'din',
        },
      },
    ],
  ])('%s tells its party and shows what was told', async (id, send, expected) => {
    await send();
    expect(told).toEqual([expected]);
    expect(ids()).toEqual([id]);
  });

  it('sends nothing that no party is configured for', async () => {
    settings.properties = {};
    tags.loadGoogleTagRegistration();
    tags.loadFBPixelFinish();
    tags.loadTwitterRegistrationFinish();
    tags.loadSportradarLogin('u1');
    await tags.loadTrafficJunkyRegistrationFinish();
    expect([told, ids()]).toEqual([[], []]);
  });

  it.each([
    ['casino.betslip', ['srt_script_match_betslip']],
    ['betting.betslip', ['srt_script_game_selected']],
    ['casino.betslip, betting.betslip', ['srt_script_match_betslip']],
    [undefined, []],
  ])('with "%s" enabled, the bet slip is told of %s', (enabled, sent) => {
    settings.properties = { ...settings.properties, sportradarTagsEvents: enabled };
    tags.loadSportradarMatchBetSlip(MATCH);
    expect(ids()).toEqual([]);
    tags.loadSportradarSportMap();
    for (let i = 0; i < 2; i++) {
      tags.loadSportradarMatchBetSlip(MATCH);
      tags.loadSportradarMatchBetSlip({ ...MATCH, sport: 'unknown to the vendor' });
      tags.loadSportradarCasinoGameSelected(GAME);
    }
    expect(ids()).toEqual(sent);
    expect(told).toHaveLength(sent.length * 2);
  });

  it('clears the page of its events at every navigation', () => {
    tags.updateSportradarTags();
    tags.loadSportradarLogin('u1');
    tags.loadConversationTagScript();
    navigation.next(new NavigationStart(1, '/'));
    expect(ids()).toEqual(['conversation_tag_script']);
  });
});
