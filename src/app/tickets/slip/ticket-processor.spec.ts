/*
 * Runs the processor against a device made of a plain map and a clock that the tests move by hand.
 * Several processors created on the same map stand for a restart or for a second browser tab. Most
 * expectations go through `systemsOf`, which prints the systems with their matches and hits as one
 * line of text. The cases cover tips, storage, systems, live odds and copies of played tickets,
 * and one applies random changes.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import {
  NOW,
  type Settings,
  liveTip,
  prematchTip,
  randomNumbers,
  slipParameters,
} from '../../../testing/slip-fixture';
import type { ITicket } from '../played/played-ticket';
import { type SlipStore, TicketProcessor } from './ticket-processor';

const HOUR = 3_600_000;

describe('TicketProcessor', () => {
  let device: Map<string, string>;
  let now: number;
  let settings: Settings;
  // Values pass through JSON, so a processor reads back plain data and shares no objects with the
  // one that wrote it. An unknown key gives null, as for a device without a slip.
  const store: SlipStore = {
    get: async (key) => JSON.parse(device.get(key) ?? 'null'),
    set: async (key, value) => void device.set(key, JSON.stringify(value)),
  };

  beforeEach(() => {
    [device, now, settings] = [new Map(), NOW, { VUDO_DEFAULT_PAYIN: 100, BET_MINIMALNA_UPLATA: 20 }];
  });

  const create = (draft = 0) => {
    const parameters = slipParameters(settings);
    // `now` is read through a function, so a test can move the time of a processor that already
    // exists.
    const context = { parameters, store, now: () => now, onCalculated: vi.fn(), onChanged: vi.fn() };
    // Three pre-match tips or one live tip per match are allowed.
    return new TicketProcessor(context, { prematch: 3, live: 1 }, draft);
  };
  const start = async (draft = 0) => {
    const processor = create(draft);
    // Nothing is saved before the store has been read, so tests that look at the device wait for
    // it.
    await processor.whenStoreRead();
    return processor;
  };
  /** Returns "fix:1,2/[2]" for each system: its id, match codes and hits. */
  const systemsOf = (processor: TicketProcessor) =>
    processor
      .getTicket()
      .getSystemsAsArray()
      .map(({ id, matches, hits }) => `${id}:${[...matches.keys()]}/[${hits}]`)
      .join(' ');

  it('adds a tip on the first tap and removes it on the second', async () => {
    const processor = await start();
    processor.addPrematchTip(...prematchTip(1, 10, 2), true);
    processor.addPrematchTip(...prematchTip(2, 10, 3), true);
    expect(systemsOf(processor)).toBe('fix:1,2/[2]');
    // 100 * 2 * 3. The fixed part requires its matches to win, so its hit follows the number of
    // matches: 2 here, 1 after the removal.
    expect(processor.getTicket().maxWin).toBe(600);
    processor.addPrematchTip(...prematchTip(1, 10, 2), true);
    expect(systemsOf(processor)).toBe('fix:2/[1]');
    processor.removeTip(2, 10);
    expect(systemsOf(processor)).toBe('');
  });

  it('refuses odds of 1 and tips above the limits per match and per slip, where no limit means any number', async () => {
    const processor = await start();
    processor.addPrematchTip(...prematchTip(1, 10, 1), true);
    processor.addLiveTip(...liveTip(1, 10, 1), true);
    expect(systemsOf(processor)).toBe('');
    // Three tips fit, the fourth is refused and the others stay.
    for (const tip of [1, 2, 3, 4]) processor.addPrematchTip(...prematchTip(1, tip, 2), true);
    expect([...processor.getMatchFromTicket(1)!.tipTypes.keys()]).toEqual([1, 2, 3]);

    // With two matches the slip is full: a third match is refused, and so is a second tip on a
    // match that is already there.
    settings['BET_MAX_BROJ_UTAKMICA'] = 2;
    processor.addPrematchTip(...prematchTip(2, 1, 2), true);
    processor.addPrematchTip(...prematchTip(3, 1, 2), true);
    processor.addPrematchTip(...prematchTip(2, 2, 2), true);
    expect(systemsOf(processor)).toBe('fix:1,2/[2]');
    expect(processor.getMatchFromTicket(2)!.tipTypes.size).toBe(1);
  });

  it('restores exactly the same slip after a restart, without its messages', async () => {
    const processor = await start(1);
    processor.addPrematchTip(...prematchTip(7, 10, 2.35), true);
    processor.addLiveTip(...liveTip(8, 20, 3.1, { special: '2.5' }), true);
    processor.updateNewLiveTipOnTicket(8, 20, 3.3, '2.5', true);
    processor.addMessage(7, { message: 'Closed', messageCode: 1 });
    // Taken before the restart, because loading saves the slip again and must produce exactly the
    // same text.
    const [stored, sent] = [device.get('ticket1'), JSON.stringify(processor.getTicket().getJson())];
    expect(sent).toContain('"specialValue":null');

    const restarted = await start(1);
    expect(device.get('ticket1')).toBe(stored);
    expect(JSON.stringify(restarted.getTicket().getJson())).toBe(sent);
    // A pending odd is stored with the slip, so the user can still accept it after a restart.
    expect(restarted.getMatchFromTicket(8)!.tipTypes.get(20)!.newOdd).toBe(3.3);
    expect(restarted.getMatchFromTicket(7)!.messages).toEqual([]);
    expect(restarted.getTicketLoadedFromStorageAsValue()).toBe(true);
  });

  it('takes over changes that the user made in another tab, but not a mere recalculation there', async () => {
    const [one, other] = [await start(), await start()];
    // Both tabs started at the same time, and only a later timestamp counts as a change.
    now++;
    for (const code of [1, 2]) one.addPrematchTip(...prematchTip(code, 10, 2), true);
    expect(await other.syncWithStorage()).toBe(true);
    expect(systemsOf(other)).toBe('fix:1,2/[2]');

    // Neither the toggle nor the odd correction sets a new timestamp. The slip stored by `one` is
    // therefore as old as that of `other`, which keeps its own system.
    other.toggleSystem();
    one.oddCorrectionOnTicket(1, 10, 2.5);
    expect(await other.syncWithStorage()).toBe(false);
    expect(systemsOf(other)).toBe('1:1,2/[]');

    now++;
    one.newTicket();
    expect(await other.syncWithStorage()).toBe(true);
    expect(systemsOf(other)).toBe('');
  });

  it('keeps the last change of the user if another tab stores an older slip', async () => {
    const [here, other] = [await start(), await start()];
    now++;
    here.addPrematchTip(...prematchTip(1, 10, 2), true);
    await other.syncWithStorage();
    now++;
    // A stake set directly on the ticket needs its own refresh of the timestamp; recalculating
    // alone doesn't mark a change by the user.
    here.getTicket().refreshTmstmp(now);
    here.getTicket().payin = 20;
    here.calculateNumberOfCombinations();
    // Overwrites the device with the older slip, which still has the former stake.
    other.oddCorrectionOnTicket(1, 10, 3);
    // Finds an older slip on the device and saves its own again, which the other tab can then take
    // over.
    await here.syncWithStorage();
    expect(await other.syncWithStorage()).toBe(true);
    expect(other.getTicket().payin).toBe(20);
  });

  it('removes pre-match tips that started while the client was closed, and live tips two hours later', async () => {
    const processor = await start();
    processor.addPrematchTip(...prematchTip(1, 10, 2), true);
    processor.addPrematchTip(...prematchTip(2, 10, 2, { match: { kickOffTime: NOW + 3 * HOUR } }), true);
    processor.addLiveTip(...liveTip(3, 10, 2), true);
    // The extra millisecond matters: a tip expires when its end is before the current time, not at
    // that very moment.
    now += HOUR + 1;
    expect(systemsOf(await start())).toBe('fix:2,3/[2]');
    // Two hours have passed, so the live tip is gone too, while match 2 starts an hour later and
    // stays.
    now += HOUR;
    expect(systemsOf(await start())).toBe('fix:2/[1]');
  });

  it('does not save before the stored slip is loaded, and starts with an empty slip if it cannot be read', async () => {
    device.set('ticket', '{"systems":7}');
    const report = vi.spyOn(console, 'error').mockReturnValue();
    const processor = create();
    // Calculating normally saves, but the store has not been read yet, so the unreadable value
    // must survive.
    processor.calculateNumberOfCombinations();
    expect(device.get('ticket')).toBe('{"systems":7}');
    await processor.whenStoreRead();
    expect(report).toHaveBeenCalled();
    // A failed read leaves the stored value in place and the slip with its default stake.
    expect([device.get('ticket'), processor.getTicket().payin]).toEqual(['{"systems":7}', 100]);
    // A stake of 0 also falls back to the default. Starting a new slip is a change, so it replaces
    // the unreadable value.
    processor.newTicket(0);
    expect(JSON.parse(device.get('ticket')!)).toMatchObject({ payin: 100, systems: [] });
  });

  it('creates systems, moves matches between them and renumbers them without gaps', async () => {
    const processor = await start();
    for (const match of [1, 2, 3, 4]) processor.addPrematchTip(...prematchTip(match, 10, 2), true);
    expect(processor.toggleSystem()).toBe(true);
    expect([systemsOf(processor), processor.hasEmptyHits()]).toEqual(['1:1,2,3,4/[]', true]);
    processor.updateSystem([2, 3], '1');
    // Four matches give 6 combinations of two and 4 of three.
    expect(processor.getTicket().noOfCombinations).toBe(10);

    // The move clears the hits of system 1, so they are chosen again on the next line.
    processor.moveMatch('fix', '1', 4);
    processor.updateSystem([2], '1');
    processor.addPrematchTip(...prematchTip(5, 10, 2), true);
    expect(systemsOf(processor)).toBe('fix:4,5/[2] 1:1,2,3/[2]');
    // Takes the last matches out of the fixed part, which then disappears.
    processor.createNewSystem([4, 5], [1], 2);
    expect(systemsOf(processor)).toBe('1:1,2,3/[2] 2:4,5/[1]');
    // Removing the last match of system 1 drops it, and the former system 2 becomes 1 with its
    // hits unchanged.
    for (const match of [1, 2, 3]) processor.removeTip(match, 10);
    expect(systemsOf(processor)).toBe('1:4,5/[1]');
    // The same source and target means a move to the pool.
    processor.moveMatch('1', '1', 4);
    expect(systemsOf(processor)).toBe('1:5/[] tmpPool:4/[]');
    processor.resetSystem('1');
    expect(systemsOf(processor)).toBe('fix:5/[1] tmpPool:4/[]');
    // Switching off gathers the matches system by system, with the pool last, hence 5 before 4.
    expect(processor.toggleSystem()).toBe(false);
    expect(systemsOf(processor)).toBe('fix:5,4/[2]');
  });

  it('sorts systems by id as text, with the fixed part first and the pool last', async () => {
    const processor = await start();
    for (let match = 1; match <= 12; match++) processor.addPrematchTip(...prematchTip(match, 10, 2), true);
    // Text order puts "10" before "2".
    for (const [match, id] of [
      [1, 2],
      [2, 10],
    ] as const)
      processor.createNewSystem([match], [1], id);
    processor.moveMatch('fix', 'fix', 3);
    expect(
      processor
        .getTicket()
        .getSystemsAsArray()
        .map(({ id }) => id),
    ).toEqual(['fix', '10', '2', 'tmpPool']);
  });

  it('keeps a changed live odd pending until the user accepts it, and applies it at once with auto-accept', async () => {
    const processor = await start();
    processor.addLiveTip(...liveTip(1, 10, 2, { special: '2.5' }), true);
    // Odds are changed on the tip object itself, so this reference sees the later updates.
    const [tip] = processor.getMatchFromTicket(1)!.getTipTypesAsArray();
    processor.updateNewLiveTipOnTicket(1, 10, 2.2, '2.5', true);
    expect([tip!.odd, tip!.newOdd, processor.hasNewOdd()]).toEqual([2, 2.2, true]);
    processor.acceptNewOdds();
    expect([tip!.odd, processor.hasNewOdd()]).toEqual([2.2, false]);
    // The special value belongs to another line than the tip's 2.5, so the odd stays.
    processor.updateNewLiveTipOnTicket(1, 10, 2.4, '3.5', false);
    expect(tip!.odd).toBe(2.2);
    processor.updateNewLiveTipOnTicket(1, 10, 2.4, '2.5', false);
    expect([tip!.odd, processor.getTicket().maxWin]).toEqual([2.4, 240]);
    // An odd applied at once also discards an older one that was still pending.
    processor.updateNewLiveTipOnTicket(1, 10, 2.6, '2.5', true);
    processor.updateNewLiveTipOnTicket(1, 10, 2.8, '2.5', false);
    expect([tip!.odd, processor.hasNewOdd()]).toEqual([2.8, false]);
  });

  // 60 runs of 25 random steps. After each step the systems must be consistent, and if the slip
  // could be saved, a restart must give the same slip.
  it('keeps the slip valid and restorable through random changes', async () => {
    const random = randomNumbers(11);
    for (let run = 0; run < 60; run++) {
      device.clear();
      const processor = await start();
      // Can be kept for the whole run because none of the actions below replaces the ticket
      // object.
      const slip = processor.getTicket();
      for (let step = 0; step < 25; step++) {
        const match = 1 + random(6);
        const from = processor.getSystemIdForMatch(match) ?? 'fix';
        // Picks one of six actions. Some need a state that may be absent, such as a system "1";
        // they must then leave the slip consistent too.
        [
          () => processor.addPrematchTip(...prematchTip(match, 1 + random(4), 1.1 + random(40) / 10), true),
          () => processor.addPrematchTip(...prematchTip(match, 1, 1.1 + random(40) / 10), true),
          () => processor.removeTip(match, 1),
          () => processor.toggleSystem(),
          () => processor.moveMatch(from === 'fix' ? '1' : 'fix', from, match),
          () => processor.updateSystem([1 + random(slip.systems.get('1')?.matches.size || 1)], '1'),
        ][random(6)]!();
        processor.endSystemIfTooSmall();

        // No system may be empty and no match without tips. The fixed part needs as many hits as
        // matches, and other systems can't ask for more hits than they have matches.
        const systems = slip.getSystemsAsArray();
        const isSound = systems.every(
          ({ id, matches, hits }) =>
            matches.size > 0 &&
            [...matches.values()].every(({ tipTypes }) => tipTypes.size > 0) &&
            (id === 'fix' ? hits[0] === matches.size : hits.every((hit) => hit <= matches.size)),
        );
        expect(isSound, systemsOf(processor)).toBe(true);
        // While hits are missing the slip isn't saved, so the device may hold an earlier state
        // that can't be compared.
        if (processor.hasEmptyHits()) continue;
        const stored = device.get('ticket');
        const sent = JSON.stringify(slip.getJson());
        expect(JSON.stringify((await start()).getTicket().getJson())).toBe(sent);
        // The restart saved the slip again, which must not alter the stored text.
        expect(device.get('ticket')).toBe(stored);
      }
    }
  });

  it('switches the system off if only one match is left after a restart', async () => {
    const processor = await start();
    for (const match of [1, 2, 3]) {
      const kickOffTime = NOW + match * HOUR;
      processor.addPrematchTip(...prematchTip(match, 10, 2, { match: { kickOffTime } }), true);
    }
    processor.toggleSystem();
    processor.updateSystem([2], '1');
    // Matches 1 and 2 have started, leaving one match that can't fulfil the chosen hit of 2.
    now += 2 * HOUR + 1;
    const restarted = await start();
    expect([systemsOf(restarted), restarted.getTicket().systemSelected]).toEqual(['fix:3/[1]', false]);
    restarted.removeTip(3, 10);
    expect(restarted.getTicket().systems.size).toBe(0);
  });

  it('copies the last ticket, so that changes of the slip do not affect it', async () => {
    const processor = await start();
    // No last ticket exists yet, so this must do nothing.
    processor.copyTicketFromLast();
    expect(systemsOf(processor)).toBe('');
    processor.addPrematchTip(...prematchTip(1, 10, 2), true);
    processor.copyTicketToLast(processor.getTicket());
    processor.newTicket();
    now += HOUR;
    processor.copyTicketFromLast();
    // The restored slip counts as a change made now, otherwise other tabs would not take it over.
    expect(processor.getTicket().lastUpdateTmstmp).toBe(now);
    processor.removeTip(1, 10);
    expect(processor.getLastTicket()!.getMatchesAsArray()).toHaveLength(1);
  });

  describe('copyTicketFromITicket', () => {
    const tip = { code: 10, tipTypeCode: 10, odd: 2, caption: '1', groupName: 'Result' };
    const match = (code: number, more = {}) => ({ code, status: 0, ticketStatusTipType: [tip], ...more });
    // Each argument is one played system: its hits, then its matches.
    const played = (...systems: [number[], ReturnType<typeof match>[]][]): ITicket => ({
      payIn: 250,
      ticketStatusSystem: systems.map(([hits, ticketStatusMatch]) => ({ hits, ticketStatusMatch })),
    });

    it('keeps the systems and the stake of the played ticket', async () => {
      const processor = await start();
      const four = [3, 4, 5, 6].map((code) => match(code));
      // The first and third systems require as many hits as they have matches, so both go into the
      // fixed part, whose hit becomes 3. The second has hits 2 and 3 of four matches, which gives
      // 6 + 4 = 10 combinations.
      processor.copyTicketFromITicket(played([[2], [match(1), match(2)]], [[2, 3], four], [[1], [match(7)]]));
      expect(systemsOf(processor)).toBe('fix:1,2,7/[3] 1:3,4,5,6/[2,3]');
      expect(processor.getTicket()).toMatchObject({ payin: 250, systemSelected: true, noOfCombinations: 10 });
    });

    it('switches the system off if only one match can be copied', async () => {
      const processor = await start();
      // Started one millisecond ago, which is enough to be left out.
      const begun = [2, 3].map((code) => match(code, { kickOffTime: NOW - 1 }));
      processor.copyTicketFromITicket(played([[2], [match(1), ...begun]]));
      expect([systemsOf(processor), processor.getTicket().systemSelected]).toEqual(['fix:1/[1]', false]);
      // Here no match can be copied, and the system mode must end as well.
      processor.copyTicketFromITicket(played([[1], begun]));
      expect([systemsOf(processor), processor.getTicket().systemSelected]).toEqual(['', false]);
    });

    it('leaves out matches that have started, and finds copied live tips by their code in the offer', async () => {
      const processor = await start();
      // A removal now sets the hits to the number of remaining matches instead of the defaults.
      processor.setDefaultHitsLogic(false);
      const copied: boolean[] = [];
      processor.getRemoveTipInfoAsObs().subscribe((removed) => copied.push(removed));
      const liveTips = [
        { ...tip, live: true, code: 20, liveTypeCode: 21 },
        { ...tip, live: true, code: 30, liveTypeCode: 31 },
      ];
      const running = match(2, { status: 1, ticketStatusTipType: liveTips });
      const waiting = match(3, { status: 6, ticketStatusTipType: liveTips.slice(0, 1) });
      const begun = match(4, {
        kickOffTime: NOW - 1,
        ticketStatusTipType: [tip, { ...tip, tipTypeCode: 11 }],
      });
      processor.copyTicketFromITicket(played([[4], [match(1), running, waiting, begun]]));
      // The first false is the initial value sent on subscribing. Then comes one true per match
      // left out, although match 4 had two tips.
      expect([systemsOf(processor), copied]).toEqual(['fix:1,3/[2]', [false, true, true]]);

      // The tip is filed under 21, but updates and removals address it by its code 20, and both
      // must find it.
      processor.updateNewLiveTipOnTicket(3, 20, 5, null, false);
      expect(processor.getMatchFromTicket(3)!.tipTypes.get(21)!.odd).toBe(5);
      processor.removeTip(3, 20);
      expect(systemsOf(processor)).toBe('fix:1/[1]');
    });
  });
});
