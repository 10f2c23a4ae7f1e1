export interface KeroEvent {
  /** The match at the provider of trackers. */
  readonly game_id: number | string;
  /** The partner's markets of the match, or how many there are. */
  readonly markets?: number | readonly unknown[];
}

/** The matches with flash bets, by the partner's name of their sport. */
export type KeroEventsMap = Readonly<Record<string, readonly KeroEvent[]>>;

/** What the partner's banner reports, without whatever is no event; null when it makes no sense at all. */
export function readEventsMap(report: unknown): KeroEventsMap | null {
  if (typeof report !== 'object' || !report || Array.isArray(report)) return null;
  const sports = Object.entries(report).filter(([, events]) => Array.isArray(events));
  return Object.fromEntries(sports.map(([sport, events]) => [sport, (events as unknown[]).filter(isEvent)]));
}

export function countEvents(events: KeroEventsMap): number {
  return Object.values(events).reduce((sum, { length }) => sum + length, 0);
}

/** How many markets each match has, by its id as text. */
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

/** "S:soccer#T:tennis": the partner's names of the sports. */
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
