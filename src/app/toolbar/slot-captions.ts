import { type ToolbarSlot, type ToolbarSlots, paramsOfType } from './toolbar-slot';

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

type Texts = Readonly<Record<string, string | null>>;

/** Names by sport code and by league code. */
export interface CaptionAnswer {
  readonly sports?: Texts | null;
  readonly leagues?: Texts | null;
}

/** Null when no item is named after a sport or league. */
export function captionRequest(slots: ToolbarSlots, annex: unknown): CaptionRequest | null {
  const sports = paramsOfType(slots, 'SPORT').map((params) => params['SPORT_ID']);
  const leagues = paramsOfType(slots, 'LEAGUE').map((params) => ({
    leagueCode: params['LEAGUE_CODE'],
    leagueId: params['LEAGUE_ID'],
    leagueSport: params['LEAGUE_SPORT'],
    annex,
  }));
  return sports.length || leagues.length ? { sports, leagues } : null;
}

/** An item whose name the answer lacks keeps the configured one. */
export function withCaptions(slots: ToolbarSlots, names: CaptionAnswer | null): ToolbarSlots {
  return slots && slots.map((slot) => ({ ...slot, caption: nameOf(slot, names) ?? slot.caption }));
}

/** As `withCaptions`, for names that bring their short form along: "Ice hockey#Hockey". */
export function withLongAndShortCaptions(slots: ToolbarSlots, names: CaptionAnswer | null): ToolbarSlots {
  return (
    slots &&
    slots.map((slot) => {
      const [caption, shortCaption] = nameOf(slot, names)?.split('#') ?? [];
      return { ...slot, caption: caption ?? slot.caption, shortCaption: shortCaption ?? slot.shortCaption };
    })
  );
}

function nameOf({ type, params }: ToolbarSlot, names: CaptionAnswer | null): string | null | undefined {
  if (type === 'SPORT') return names?.sports?.[String(params?.['SPORT_ID'])];
  if (type === 'LEAGUE') return names?.leagues?.[String(params?.['LEAGUE_CODE'])];
  return null;
}
