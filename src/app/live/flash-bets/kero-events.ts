export interface KeroEvent {
  /** Id of the match at the provider of match trackers. */
  readonly game_id: number | string;
  /** The partner's markets of the match, or their number. */
  readonly markets?: number | readonly unknown[];
}

/** Matches with flash bets, by the partner's name of their sport. */
export type KeroEventsMap = Readonly<Record<string, readonly KeroEvent[]>>;

/**
 * Parses a report of the partner's banner and skips invalid events. Returns `null` if the whole report is
 * invalid.
 */
export function parseEventsMap(report: unknown): KeroEventsMap | null {
  if (typeof report !== 'object' || !report || Array.isArray(report)) return null;
  const sports = Object.entries(report).filter(([, events]) => Array.isArray(events));
  return Object.fromEntries(sports.map(([sport, events]) => [sport, (events as unknown[]).filter(isEvent)]));
}

export function countEvents(events: KeroEventsMap): number {
  return Object.values(events).reduce((sum, { length }) => sum + length, 0);
}

/** Returns the number of markets by match id. */
export function countMarkets(events: KeroEventsMap): ReadonlyMap<string, number> {
  return new Map(
    Object.values(events)
      .flat()
      .map(({ game_id: id, markets }) => [
        String(id),
        typeof markets === 'number' ? markets : (markets?.length ?? 0),
      ]),
  );
}

/** Parses the partner's names of the sports: "S:soccer#T:tennis". */
export function parseSportMap(text: string | null | undefined): ReadonlyMap<string, string | undefined> {
  const entries = text?.trim().split('#').filter(Boolean) ?? [];
  return new Map(
    entries.map((entry) => {
      const [code, sport] = entry.trim().split(':');
      return [code!, sport];
    }),
  );
}

function isEvent(event: unknown): event is KeroEvent {
  const { game_id: id, markets } = (event ?? {}) as Partial<Record<keyof KeroEvent, unknown>>;
  const isMatch = typeof id === 'number' || typeof id === 'string';
  return isMatch && (markets == null || typeof markets === 'number' || Array.isArray(markets));
}
