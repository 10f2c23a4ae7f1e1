import type { Account } from '../accounts/accounts.ts';
import { roundToCents, currencyOf } from '../accounts/amounts.ts';
import type { Money } from '../accounts/money.ts';
import type { Edition } from '../editions/edition.ts';
import type { LiveOffer } from '../live/live-offer.ts';
import type { Notifications } from '../notifications/notifications.ts';
import type { PushBroker } from '../push/push-broker.ts';
import { localizedText } from '../texts/localized-text.ts';
import type { Tickets } from '../tickets/tickets.ts';

const HOUR = 3_600_000;

interface JackpotKind {
  readonly id: number;
  readonly name: string;
  /** Initial value of a run, in euros. */
  readonly start: number;
  /** For jackpots that grow with the tickets of a contest. */
  readonly contestCode?: string;
  /** For jackpots of sports betting: played on all live bets, or on a few matches. */
  readonly sports?: 'sb_live' | 'sb_event_live';
  readonly lastWon?: { readonly amount: number; readonly hoursAgo: number };
}

const KINDS: readonly JackpotKind[] = [
  { id: 11, name: 'Bronze', start: 50, lastWon: { amount: 118.4, hoursAgo: 2 } },
  { id: 12, name: 'Silver', start: 500, lastWon: { amount: 1_342.15, hoursAgo: 31 } },
  { id: 13, name: 'Gold', start: 10_000, lastWon: { amount: 27_905.6, hoursAgo: 412 } },
  { id: 14, name: 'Friday evening', start: 2_000, lastWon: { amount: 3_410.75, hoursAgo: 9 } },
  { id: 15, name: 'Ticket of the day', start: 300, contestCode: 'TICKET_OF_THE_DAY' },
  { id: 16, name: 'Weekend race', start: 5_000, contestCode: 'WEEKEND_RACE' },
  { id: 31, name: 'Derby jackpot', start: 1_500, sports: 'sb_event_live' },
  { id: 32, name: 'Live jackpot', start: 800, sports: 'sb_live' },
];

/** Winners in betting shops are shown with the shop's address instead of a name. */
const WINNERS = [
  { firstname: 'Milica' },
  { locationAdress: 'Bulevar oslobođenja 12, Novi Sad' },
  { firstname: 'Stefan' },
];

/** Multiples of `start`: the value at which a run begins, and the one at which it is won at the latest. */
const START_FACTOR = 1.37;
const MAX_FACTOR = 3;
/** Milliseconds between a win and the next run. */
const PAUSE_AFTER_WIN = 6_000;
/** Number of matches that a jackpot is played on. */
const MATCH_COUNT = 3;

export interface Jackpot {
  readonly jackpotId: number;
  readonly jackpotConfigId: number;
  readonly amount: number;
  readonly ccy: string;
  /** 0 is running, 1 won, -1 ended. */
  readonly status: number;
  readonly lastChangeTime: number;
  readonly winningTicket?: string;
  readonly winningDateTime?: number;
  readonly winningUserUuid?: string;
}

interface Win {
  readonly jackpot: Jackpot;
  readonly name: (typeof WINNERS)[number];
}

/** A jackpot with its current run and its earlier wins. */
interface Pot {
  readonly kind: JackpotKind;
  running: Jackpot;
  /** Newest first. */
  readonly wins: Win[];
  /** Ids of the matches that the jackpot is played on. */
  matches: readonly number[];
  /** Set by a test; the jackpot doesn't grow until the next run. */
  isFixed?: boolean;
  pauseTimer?: ReturnType<typeof setTimeout>;
}

/** Other parts of the platform that jackpots use. */
interface Parts {
  readonly edition: Edition;
  readonly push: PushBroker;
  readonly money: Money;
  readonly notifications: Notifications;
  readonly tickets: Tickets;
  readonly live: LiveOffer;
}

/** The operator's own jackpots. Each stake adds a little to one of them, until a user wins it. */
export class Jackpots {
  private readonly parts: Parts;
  private readonly currency: string;
  private readonly perEuro: number;
  private pots: readonly Pot[] = [];
  private growthSteps = 0;

  constructor(parts: Parts) {
    this.parts = parts;
    this.currency = currencyOf(parts.edition);
    this.perEuro = { din: 117, MKD: 61.5, KM: 1.96 }[this.currency] ?? 1;
    this.reset();
  }

  reset(): void {
    this.pots.forEach(({ pauseTimer }) => clearTimeout(pauseTimer));
    this.pots = KINDS.map((kind) => ({
      kind,
      // Clients ignore runs with lower ids. A timestamp makes sure that ids increase after a restart, too.
      running: this.createRun(kind, Date.now()),
      wins: this.earlierWins(kind),
      matches: [],
    }));
  }

  configs(): { id: number; name: string }[] {
    return this.own().map(({ kind: { id, name } }) => ({ id, name }));
  }

  descriptions(ids: readonly string[]): Record<string, unknown> {
    const wanted = this.own().filter(({ kind }) => ids.includes(String(kind.id)));
    return Object.fromEntries(
      wanted.map(({ kind: { id, name, start } }) => [id, { name, startAmount: this.inCurrency(start) }]),
    );
  }

  state(): Record<string, unknown> {
    return Object.fromEntries(this.own().map((pot) => [pot.kind.id, stateOf(pot)]));
  }

  /** Groups of sports jackpots, with the matches they are played on. */
  groups(): unknown[] {
    const jackpotConfigList = this.pots
      .filter(({ kind }) => kind.sports)
      .map((pot) => ({
        id: pot.kind.id,
        jackpotType: pot.kind.sports,
        dateStart: pot.running.lastChangeTime - HOUR,
        jackpotOnLiveMatches: pot.kind.sports === 'sb_event_live' ? this.matchesOf(pot).join('#') : null,
        jackpotName: pot.kind.name,
      }));
    return [
      {
        category: 'SB',
        sortValue: 'Group 1',
        symbol: 'CUP',
        imageUrl: '/icon.svg',
        jackpotGroupLabel: 'Derby jackpot',
        jackpotConfigList,
      },
    ];
  }

  /** Sports jackpots report a win only until the next run, which is played on other matches. */
  valuesOf(ids: readonly string[]): Record<string, unknown> {
    const wanted = this.pots.filter(({ kind }) => kind.sports && ids.includes(String(kind.id)));
    return Object.fromEntries(
      wanted.map((pot) => {
        const { activeJackpot, winningJackpot } = stateOf(pot);
        return [
          pot.kind.id,
          { activeJackpot, winningJackpot: pot.running.status === 1 ? winningJackpot : null },
        ];
      }),
    );
  }

  /** Latest wins of each jackpot, with the winning tickets. */
  winners(days: number): Record<string, unknown> {
    const tickets = this.parts.tickets.all().filter(({ state }) => state === 'won');
    const oldest = Date.now() - days * 24 * HOUR;
    const rows = ({ wins }: Pot) =>
      wins.flatMap(({ jackpot, name }, i) => {
        const ticket = tickets.at(-1 - i);
        if (!ticket || jackpot.lastChangeTime < oldest) return [];
        return {
          ...name,
          nextValue: jackpot.amount,
          winningTicketCode: ticket.code,
          winningDate: jackpot.lastChangeTime,
          winningTicketUuid: ticket.uuid,
        };
      });
    return Object.fromEntries(this.pots.map((pot) => [pot.kind.id, rows(pot)]));
  }

  /** Increases one jackpot per call, each in turn. */
  grow(): void {
    const pot = this.pots[this.growthSteps++ % this.pots.length]!;
    if (pot.isFixed || pot.running.status !== 0) return;
    const share = this.inCurrency(pot.kind.start) / 100;
    this.change(pot, { amount: roundToCents(pot.running.amount + share) });
    if (pot.running.amount >= MAX_FACTOR * this.inCurrency(pot.kind.start)) this.win(pot.kind.id);
  }

  /** For tests: sets the value of a jackpot, or its matches. */
  set(id: number, { amount, matches }: { readonly amount?: number; readonly matches?: number[] }): void {
    const pot = this.byId(id);
    if (matches) pot.matches = matches;
    if (amount === undefined) return;
    pot.isFixed = true;
    this.change(pot, { amount });
  }

  /** Pays the jackpot to the winner. The next run begins after `pause` milliseconds. */
  win(id: number, winner?: Account, pause = PAUSE_AFTER_WIN): Jackpot {
    const pot = this.byId(id);
    const winningUserUuid = winner?.info.uuid ?? '00000000-0000-4000-8000-000000000900';
    const won = this.change(
      pot,
      {
        status: 1,
        winningTicket: this.parts.tickets.all().findLast(({ state }) => state === 'won')?.code,
        winningDateTime: Date.now(),
        winningUserUuid,
      },
      winner?.username,
    );
    const name = winner
      ? { firstname: String(winner.info['firstname']) }
      : WINNERS[pot.wins.length % WINNERS.length]!;
    pot.wins.unshift({ jackpot: won, name });
    if (winner) this.payOut(winner, pot.kind.name, won.amount);
    clearTimeout(pot.pauseTimer);
    pot.pauseTimer = setTimeout(() => this.begin(pot), pause).unref();
    return won;
  }

  /** Ends a jackpot without a winner. */
  end(id: number): Jackpot {
    return this.change(this.byId(id), { status: -1 });
  }

  private begin(pot: Pot): void {
    pot.isFixed = false;
    pot.matches = [];
    pot.running = this.createRun(pot.kind, pot.running.jackpotId + 1);
    this.change(pot, {});
  }

  private change(pot: Pot, change: Partial<Jackpot>, username: string | null = null): Jackpot {
    // Makes sure that the time increases with each change, even within a millisecond.
    const lastChangeTime = Math.max(Date.now(), pot.running.lastChangeTime + 1);
    pot.running = { ...pot.running, ...change, lastChangeTime };
    const { running: data } = pot;
    this.parts.push.publish('VUDO_JACKPOT', String(data.jackpotConfigId), 'JACKPOT', { data, username });
    return data;
  }

  private payOut(winner: Account, jackpot: string, amount: number): void {
    const { money, notifications } = this.parts;
    money.change(winner, { balance: amount }, { transactionType: 'BON', transactionSubType: 'JACKPOT' });
    notifications.send(
      winner,
      'BONUS',
      { amount },
      {
        title: localizedText('Džekpot je vaš', 'The jackpot is yours', 'Џекпотот е ваш'),
        body: localizedText(
          `Osvojili ste ${jackpot}: {amount}.`,
          `You have won ${jackpot}: {amount}.`,
          `Освоивте ${jackpot}: {amount}.`,
        ),
      },
    );
  }

  private own(): readonly Pot[] {
    return this.pots.filter(({ kind }) => !kind.sports);
  }

  private byId(id: number): Pot {
    const pot = this.pots.find(({ kind }) => kind.id === id);
    if (!pot) throw new Error(`There is no jackpot ${id}`);
    return pot;
  }

  /** Chooses new matches once none of the current ones is running. */
  private matchesOf(pot: Pot): readonly number[] {
    const running = this.parts.live.all().filter(({ match }) => match.sport === 'S');
    const ids = running.map(({ match }) => match.id);
    if (!pot.matches.some((id) => ids.includes(id))) pot.matches = ids.slice(-MATCH_COUNT);
    return pot.matches;
  }

  private createRun({ id, start }: JackpotKind, jackpotId: number): Jackpot {
    return {
      jackpotId,
      jackpotConfigId: id,
      amount: this.inCurrency(start * START_FACTOR),
      ccy: this.currency,
      status: 0,
      lastChangeTime: Date.now(),
    };
  }

  private earlierWins({ id, lastWon }: JackpotKind): Win[] {
    if (!lastWon) return [];
    return WINNERS.map((name, i) => {
      const time = Date.now() - (lastWon.hoursAgo + 24 * i) * HOUR;
      return {
        name,
        jackpot: {
          jackpotId: id * 1_000 + 6 - i,
          jackpotConfigId: id,
          amount: this.inCurrency(lastWon.amount * 0.7 ** i),
          ccy: this.currency,
          status: 1,
          lastChangeTime: time,
          winningTicket: `K${id}48-20931`,
          winningDateTime: time,
          winningUserUuid: `00000000-0000-4000-8000-0000000009${id}`,
        },
      };
    });
  }

  private inCurrency(euros: number): number {
    return roundToCents(euros * this.perEuro);
  }
}

function stateOf({ kind: { contestCode }, running, wins }: Pot) {
  return { activeJackpot: running, winningJackpot: wins[0]?.jackpot, contestCode };
}
