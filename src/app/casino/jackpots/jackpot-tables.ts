import type { Jackpot, JackpotKind } from './jackpot';

/** What the platform answers for one jackpot configuration. */
export interface JackpotDataEntry {
  readonly activeJackpot?: Jackpot | null;
  readonly winningJackpot?: Jackpot | null;
  readonly contestCode?: string | null;
}

export type JackpotData = Readonly<Record<string, JackpotDataEntry>>;

/** A running jackpot and the level or contest it belongs to. */
export interface JackpotEntry {
  data: Jackpot;
  readonly type: JackpotKind;
  readonly key: string;
}

/** Which jackpots the operator shows, and as what. */
export interface JackpotSettings {
  /** Configuration ids by level, in the order of display. */
  readonly levels: Readonly<Record<string, number | null>>;
  readonly scheduled: number | null;
  /** Contest codes of the ticket-template contests by name. */
  readonly ticketTemplates: Readonly<Record<string, string | null>>;
  readonly contests: readonly string[];
}

export interface JackpotTables {
  /** By configuration id: the casino levels and the scheduled jackpot. */
  readonly casino: Map<number, JackpotEntry>;
  readonly contest: Map<number, JackpotEntry>;
  /** By contest code. */
  readonly ticketTemplate: Map<string, JackpotEntry>;
  /** The last won run by configuration id. */
  readonly winning: Map<number, JackpotEntry>;
  scheduled: Jackpot | null;
}

export function noJackpots(): JackpotTables {
  return {
    casino: new Map(),
    contest: new Map(),
    ticketTemplate: new Map(),
    winning: new Map(),
    scheduled: null,
  };
}

export function jackpotTables(answer: JackpotData, settings: JackpotSettings): JackpotTables {
  const tables = noJackpots();
  for (const [level, id] of Object.entries({ ...settings.levels, SCHEDULED: settings.scheduled })) {
    const entry = id && answer[id];
    if (!entry) continue;
    const { activeJackpot, winningJackpot } = entry;
    const place = { type: level === 'SCHEDULED' ? 'SCHEDULED' : 'CASINO', key: level } as const;
    if (activeJackpot) tables.casino.set(id, { data: activeJackpot, ...place });
    if (winningJackpot) tables.winning.set(id, { data: winningJackpot, ...place });
  }
  tables.scheduled = (settings.scheduled && answer[settings.scheduled]?.activeJackpot) || null;

  for (const [id, { contestCode, activeJackpot: data }] of Object.entries(answer)) {
    if (!contestCode || !data) continue;
    const template = Object.entries(settings.ticketTemplates).find(([, code]) => code === contestCode);
    if (template) tables.ticketTemplate.set(contestCode, { data, type: 'TICKET_TEMPLATE', key: template[0] });
    if (settings.contests.includes(contestCode)) {
      tables.contest.set(Number(data.jackpotConfigId), { data, type: 'CASINO', key: id });
    }
  }
  return tables;
}

/** Takes over a pushed record; a jackpot that has ended leaves its table. */
export function updateJackpotTables(tables: JackpotTables, record: Jackpot): void {
  const id = Number(record.jackpotConfigId);
  const ended = record.status === -1;
  const table = [tables.casino, tables.contest].find((candidate) => candidate.has(id));
  if (ended) table?.delete(id);
  else if (table) table.get(id)!.data = record;
  if (!ended && Number(tables.scheduled?.jackpotConfigId) === id) tables.scheduled = record;
  const won = tables.winning.get(id);
  if (won && isNewWin(won.data, record)) won.data = record;
}

function isNewWin(last: Jackpot, record: Jackpot): boolean {
  return (
    !!record.winningUserUuid &&
    (!last.winningDateTime || Number(last.winningDateTime) < Number(record.winningDateTime))
  );
}
