import type { ToolbarSlot } from './toolbar-slot';

/** The sports and leagues whose names the platform is asked for. */
export interface CaptionRequest {
  readonly sports: readonly unknown[];
  readonly leagues: readonly {
    readonly leagueCode: unknown;
    readonly leagueId: unknown;
    readonly leagueSport: unknown;
    readonly annex: unknown;
  }[];
}

/** Names by sport code and by league code. */
export interface CaptionAnswer {
  readonly sports?: Readonly<Record<string, string | null>> | null;
  readonly leagues?: Readonly<Record<string, string | null>> | null;
}

/** Null when no item is named after a sport or league. */
export function captionRequest(slots: readonly ToolbarSlot[] | null, annex: unknown): CaptionRequest | null {
  const paramsOf = (type: string) =>
    (slots ?? []).filter((slot) => slot.type === type).map(({ params }) => params ?? {});
  const sports = paramsOf('SPORT').map((params) => params['SPORT_ID']);
  const leagues = paramsOf('LEAGUE').map((params) => ({
    leagueCode: params['LEAGUE_CODE'],
    leagueId: params['LEAGUE_ID'],
    leagueSport: params['LEAGUE_SPORT'],
    annex,
  }));
  return sports.length || leagues.length ? { sports, leagues } : null;
}

/** An item whose name the answer lacks keeps the configured one. */
export function withCaptions(slots: readonly ToolbarSlot[] | null, names: CaptionAnswer | null) {
  return slots && slots.map((slot) => ({ ...slot, caption: nameOf(slot, names) ?? slot.caption }));
}

function nameOf({ type, params }: ToolbarSlot, names: CaptionAnswer | null): string | null | undefined {
  if (type === 'SPORT') return names?.sports?.[String(params?.['SPORT_ID'])];
  if (type === 'LEAGUE') return names?.leagues?.[String(params?.['LEAGUE_CODE'])];
  return null;
}
