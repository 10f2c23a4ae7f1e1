import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, Subject } from 'rxjs';
import { TicketHelperService } from '../core/hubs/ticket-helper-service';
import type { TicketMatch } from './slip/ticket-match';
import { FIX } from './slip/ticket-system';
import { TicketKind } from './ticket-events';
import { TicketService } from './ticket-service';

type Choices = Map<number, boolean>;

const numbersUpTo = (size: number) => Array.from({ length: size }, (_, index) => index + 1);
const chosen = (choices: Choices) => [...choices].filter(([, isChosen]) => isChosen).map(([key]) => key);

/** Builds a system bet step by step: which matches it contains, and how many of them must win. */
@Service()
export class TicketSystemService {
  private readonly tickets = inject(TicketService);
  private readonly hub = inject(TicketHelperService);
  private readonly translate = inject(TranslateService);
  private readonly hitsChecks = new Subject<boolean>();

  private matchesForSystem: Choices = new Map();
  private hitsForSystem: Choices = new Map();
  private systemSelected = false;
  private systemIdForHitsEdit: string | null = null;
  private hitsForEdit: Choices = new Map();

  constructor() {
    this.tickets.getTicketTipChangedObservable().subscribe((event) => {
      const isTooSmall = this.tickets.getTicket().getMatchesAsArray().length < 2;
      if (this.systemSelected && isTooSmall) return this.playSystemClicked(false);
      if (this.systemIdForHitsEdit) this.populateSystemHitsForEdit(this.systemIdForHitsEdit);
      this.createSystemData(!!event?.checkFixInSystem);
    });
    this.tickets.getNewTicketObservable().subscribe(() => {
      this.systemSelected = (this.tickets.getTicket().noOfCombinations ?? 0) > 1;
      this.clearSystemForEdit();
    });
    this.tickets.getCopiedTicketTypeAsObservable().subscribe((kind) => {
      this.systemSelected = kind === TicketKind.SYSTEM;
    });
  }

  playSystemClicked(on: boolean): void {
    this.systemSelected = on;
    if (on) return this.createSystemData(true);
    this.tickets.clearSystems();
    this.clearSystemForEdit();
  }

  // The new system

  populateSystemWithMatches(isChosen: boolean): void {
    const codes = this.tickets.getMatchesForSystem(FIX).map(({ code }) => code);
    this.matchesForSystem = new Map(codes.map((code) => [code, isChosen]));
  }

  populateSystemHits(): void {
    const size = chosen(this.matchesForSystem).length;
    this.hitsForSystem = new Map(numbersUpTo(size).map((count) => [count, false]));
    this.checkHits();
  }

  /** While all matches are chosen, a tap chooses only the tapped one. */
  toggleMatchForSystem(matchCode: number): void {
    if (this.isAllMatchesCheckedForSystem()) this.populateSystemWithMatches(false);
    this.matchesForSystem.set(matchCode, !this.matchesForSystem.get(matchCode));
    this.populateSystemHits();
  }

  getMatchForSystem(matchCode: number): boolean | undefined {
    return this.matchesForSystem.get(matchCode);
  }

  hasMatchInSystem(matchCode: number): boolean {
    return this.matchesForSystem.has(matchCode);
  }

  getHitStatusForSystem(count: number): boolean | undefined {
    return this.hitsForSystem.get(count);
  }

  getHitsArray(): number[] {
    return [...this.hitsForSystem.keys()];
  }

  getHitsForSystem(): ReadonlyMap<number, boolean> {
    return this.hitsForSystem;
  }

  isAllMatchesCheckedForSystem(): boolean {
    return [...this.matchesForSystem.values()].every(Boolean);
  }

  isSystemSelected(): boolean {
    return this.systemSelected;
  }

  toggleSystemVariant(count: number): void {
    this.hitsForSystem.set(count, !this.hitsForSystem.get(count));
    this.checkHits();
  }

  createNewSystem(): void {
    const hits = chosen(this.hitsForSystem);
    if (!hits.length) return this.showMissingHitsError('');
    this.tickets.createNewSystem(chosen(this.matchesForSystem), hits);
    this.createSystemData(true);
  }

  resetSystem(systemId: string): void {
    this.tickets.resetSystem(systemId);
    this.createSystemData(true);
    this.clearSystemForEdit();
  }

  getSortedTicketMachesAsArray(_: unknown, matches: readonly TicketMatch[]): TicketMatch[] {
    const rank = ({ code }: TicketMatch) => (this.matchesForSystem.get(code) ? 0 : 1);
    return matches.toSorted((one, other) => rank(one) - rank(other));
  }

  /** Emits `true` if a hit is selected or there is none to select. */
  hitsCheckSubjectSubscribe(): Observable<boolean> {
    return this.hitsChecks.asObservable();
  }

  // Hits of an existing system

  toggleHitsForEdit(systemId: string): void {
    if (this.systemIdForHitsEdit === systemId) this.clearSystemForEdit();
    else this.populateSystemHitsForEdit(systemId);
  }

  clearSystemForEdit(): void {
    this.systemIdForHitsEdit = null;
    this.hitsForEdit = new Map();
  }

  populateSystemHitsForEdit(systemId: string): void {
    const system = this.tickets.getTicket().systems.get(systemId);
    if (!system) return;
    this.systemIdForHitsEdit = systemId;
    this.hitsForEdit = new Map(
      numbersUpTo(system.matches.size).map((count) => [count, system.hits.includes(count)]),
    );
  }

  getSystemIdForHitsEdit(): string | null {
    return this.systemIdForHitsEdit;
  }

  getHitsArrayForEdit(): number[] {
    return [...this.hitsForEdit.keys()];
  }

  getHitStatusForSystemForEdit(count: number): boolean | undefined {
    return this.hitsForEdit.get(count);
  }

  /** Selects or deselects a hit. The last selected one stays. */
  toggleSystemVariantForEdit(count: number): void {
    this.hitsForEdit.set(count, !this.hitsForEdit.get(count));
    if (!chosen(this.hitsForEdit).length) this.hitsForEdit.set(count, true);
  }

  updateSystem(): void {
    const hits = chosen(this.hitsForEdit);
    const systemId = this.systemIdForHitsEdit ?? '';
    if (hits.length) this.tickets.updateSystem(hits, systemId);
    else this.showMissingHitsError(systemId);
  }

  private createSystemData(isChosen: boolean): void {
    this.populateSystemWithMatches(isChosen);
    this.populateSystemHits();
  }

  private checkHits(): void {
    this.hitsChecks.next(!this.hitsForSystem.size || chosen(this.hitsForSystem).length > 0);
  }

  private showMissingHitsError(systems: string): void {
    this.hub.ticketAlert(
      this.translate.instant('global.ticket'),
      this.translate.instant('ticket.systemCheckError', { systems }),
      'error',
    );
  }
}
