import type { Edition } from '../editions/edition.ts';
import type { Ticket } from '../tickets/ticket.ts';

const HOUR = 3_600_000;

interface JackpotConfig {
  readonly id: number;
  readonly name: string;
  /** Where a run of the jackpot starts, in euros. */
  readonly start: number;
  /** Contest jackpots grow with the tickets of one contest. */
  readonly contestCode?: string;
  readonly lastWon?: { readonly amount: number; readonly hoursAgo: number };
}

const CONFIGS: readonly JackpotConfig[] = [
  { id: 11, name: 'Bronze', start: 50, lastWon: { amount: 118.4, hoursAgo: 2 } },
  { id: 12, name: 'Silver', start: 500, lastWon: { amount: 1_342.15, hoursAgo: 31 } },
  { id: 13, name: 'Gold', start: 10_000, lastWon: { amount: 27_905.6, hoursAgo: 412 } },
  { id: 14, name: 'Friday evening', start: 2_000, lastWon: { amount: 3_410.75, hoursAgo: 9 } },
  { id: 15, name: 'Ticket of the day', start: 300, contestCode: 'TICKET_OF_THE_DAY' },
  { id: 16, name: 'Weekend race', start: 5_000, contestCode: 'WEEKEND_RACE' },
];

/** Whoever won at a shop has no name here. */
const WINNERS = [
  { firstname: 'Milica' },
  { locationAdress: 'Bulevar oslobođenja 12, Novi Sad' },
  { firstname: 'Stefan' },
];

export interface Jackpot {
  readonly jackpotId: number;
  readonly jackpotConfigId: number;
  readonly amount: number;
  readonly ccy: string;
  /** 0 running, 1 won. */
  readonly status: number;
  readonly lastChangeTime: number;
  readonly winningTicket?: string;
  readonly winningDateTime?: number;
  readonly winningUserUuid?: string;
}

/** The operator's own jackpots; every stake adds a little to one of them. */
export class Jackpots {
  private readonly currency: string;
  private readonly perEuro: number;
  private readonly opened = Date.now();
  private readonly running: Jackpot[];
  private stakes = 0;

  constructor(edition: Edition) {
    this.currency = String(edition.serverParameters['B_VALUTA']![1]);
    this.perEuro = { din: 117, MKD: 61.5, KM: 1.96 }[this.currency] ?? 1;
    this.running = CONFIGS.map(({ id, start }) => ({
      jackpotId: id * 1_000 + 7,
      jackpotConfigId: id,
      amount: this.inCurrency(start * 1.37),
      ccy: this.currency,
      status: 0,
      lastChangeTime: this.opened,
    }));
  }

  configs(): { id: number; name: string }[] {
    return CONFIGS.map(({ id, name }) => ({ id, name }));
  }

  descriptions(ids: readonly string[]): Record<string, unknown> {
    const wanted = CONFIGS.filter(({ id }) => ids.includes(String(id)));
    return Object.fromEntries(
      wanted.map(({ id, name, start }) => [id, { name, startAmount: this.inCurrency(start) }]),
    );
  }

  state(): Record<string, unknown> {
    return Object.fromEntries(
      CONFIGS.map(({ id, contestCode, lastWon }, i) => [
        id,
        {
          activeJackpot: this.running[i],
          winningJackpot: lastWon && this.wonRun(id, lastWon),
          contestCode,
        },
      ]),
    );
  }

  /** The last wins of each jackpot, with the tickets that took them. */
  winners(tickets: readonly Ticket[], days: number): Record<string, unknown> {
    const won = CONFIGS.filter(({ lastWon }) => lastWon && lastWon.hoursAgo <= days * 24);
    return Object.fromEntries(
      won.map(({ id, lastWon }) => [
        id,
        WINNERS.slice(0, tickets.length).map((winner, i) => ({
          ...winner,
          nextValue: this.inCurrency(lastWon!.amount * 0.7 ** i),
          winningTicketCode: tickets[i]!.code,
          winningDate: this.opened - (lastWon!.hoursAgo + 24 * i) * HOUR,
          winningTicketUuid: tickets[i]!.uuid,
        })),
      ]),
    );
  }

  /** The jackpots grow in turn. */
  grow(): Jackpot {
    const i = this.stakes++ % CONFIGS.length;
    const before = this.running[i]!;
    const share = this.inCurrency(CONFIGS[i]!.start) / 2_000;
    const amount = Math.round((before.amount + share) * 100) / 100;
    return (this.running[i] = { ...before, amount, lastChangeTime: Date.now() });
  }

  private wonRun(id: number, { amount, hoursAgo }: NonNullable<JackpotConfig['lastWon']>): Jackpot {
    const time = this.opened - hoursAgo * HOUR;
    return {
      jackpotId: id * 1_000 + 6,
      jackpotConfigId: id,
      amount: this.inCurrency(amount),
      ccy: this.currency,
      status: 1,
      lastChangeTime: time,
      winningTicket: `K${id}48-20931`,
      winningDateTime: time,
      winningUserUuid: `00000000-0000-4000-8000-0000000009${id}`,
    };
  }

  private inCurrency(euros: number): number {
    return Math.round(euros * this.perEuro * 100) / 100;
  }
}
