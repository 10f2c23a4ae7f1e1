import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { slipOf } from '../../testing/slip-fixture';
import { TicketHelperService } from '../core/hubs/ticket-helper-service';
import type { Ticket } from './slip/ticket';
import { TicketKind, type TipChangeEvent } from './ticket-events';
import { TicketService } from './ticket-service';
import { TicketSystemService } from './ticket-system-service';

describe('TicketSystemService', () => {
  let slip: Ticket;
  let systems: TicketSystemService;
  let tipChanges: Subject<TipChangeEvent | null>;
  let newTickets: Subject<void>;
  let copiedKinds: Subject<TicketKind>;
  const changes = { clearSystems: vi.fn(), createNewSystem: vi.fn(), updateSystem: vi.fn() };

  beforeEach(() => {
    vi.clearAllMocks();
    [tipChanges, newTickets, copiedKinds] = [new Subject(), new Subject(), new Subject()];
    slip = slipOf(100, [{ matches: [2, 3, 4] }, { id: '1', matches: [2, 3, 4], hits: [2] }]);
    const tickets = {
      ...changes,
      getTicket: () => slip,
      getMatchesForSystem: (id: string) => slip.systems.get(id)?.getMatchesAsArray() ?? [],
      getTicketTipChangedObservable: () => tipChanges,
      getNewTicketObservable: () => newTickets,
      getCopiedTicketTypeAsObservable: () => copiedKinds,
    };
    TestBed.configureTestingModule({
      providers: [provideTranslateService(), { provide: TicketService, useValue: tickets }],
    });
    systems = TestBed.inject(TicketSystemService);
  });

  const chosen = () => [101, 102, 103].filter((code) => systems.getMatchForSystem(code));
  const change = (more = {}) => tipChanges.next({ tipTypeId: 1, matchCode: 101, change: 0, ...more });

  it('creates a system from the chosen matches and hits, and refuses one without hits', () => {
    const alerts = vi.spyOn(TestBed.inject(TicketHelperService), 'ticketAlert');
    systems.playSystemClicked(true);
    expect(chosen()).toEqual([101, 102, 103]);
    systems.toggleMatchForSystem(102);
    systems.toggleMatchForSystem(103);
    expect([chosen(), systems.getHitsArray()]).toEqual([
      [102, 103],
      [1, 2],
    ]);
    systems.createNewSystem();
    expect(alerts).toHaveBeenCalledWith('global.ticket', 'ticket.systemCheckError', 'error');
    expect(changes.createNewSystem).not.toHaveBeenCalled();
    systems.toggleSystemVariant(1);
    systems.createNewSystem();
    expect(changes.createNewSystem).toHaveBeenCalledWith([102, 103], [1]);
  });

  it('keeps at least one hit selected while a system is edited, and ends editing on the second tap', () => {
    systems.toggleHitsForEdit('1');
    systems.toggleSystemVariantForEdit(2);
    expect(systems.getHitStatusForSystemForEdit(2)).toBe(true);
    systems.toggleSystemVariantForEdit(3);
    systems.updateSystem();
    expect(changes.updateSystem).toHaveBeenCalledWith([2, 3], '1');
    systems.toggleHitsForEdit('1');
    expect([systems.getSystemIdForHitsEdit(), systems.getHitsArrayForEdit()]).toEqual([null, []]);
  });

  it('updates with the slip, and ends a copied system if fewer than two matches are left', () => {
    copiedKinds.next(TicketKind.SYSTEM);
    systems.toggleHitsForEdit('1');
    slip.systems.get('1')!.hits = [3];
    change({ checkFixInSystem: true });
    expect([chosen(), systems.getHitStatusForSystemForEdit(3)]).toEqual([[101, 102, 103], true]);
    slip = slipOf(100, [{ matches: [2] }]);
    change();
    expect([systems.isSystemSelected(), systems.getSystemIdForHitsEdit()]).toEqual([false, null]);
    expect(changes.clearSystems).toHaveBeenCalledOnce();
  });

  it('lists the matches of the slip before a system is started, with none of them chosen', () => {
    change();
    expect([systems.hasMatchInSystem(102), chosen()]).toEqual([true, []]);
    slip = slipOf(100, []);
    tipChanges.next(null);
    newTickets.next();
    expect([systems.hasMatchInSystem(102), systems.isSystemSelected()]).toEqual([false, false]);
  });
});
