import { type ToolbarSlot, type ToolbarSlots, paramsOfType } from './toolbar-slot';

/** The sports and leagues whose names are requested from the platform. */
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
export interface CaptionResponse {
  readonly sports?: Texts | null;
  readonly leagues?: Texts | null;
}

/** Returns `null` if no item is a sport or a league. */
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

/** Sets the names as captions. An item keeps its configured caption if the response has no name for it. */
export function withCaptions(slots: ToolbarSlots, names: CaptionResponse | null): ToolbarSlots {
  return slots && slots.map((slot) => ({ ...slot, caption: nameOf(slot, names) ?? slot.caption }));
}

/** Like `withCaptions`, for names that also contain a short form: "Ice hockey#Hockey". */
export function withLongAndShortCaptions(slots: ToolbarSlots, names: CaptionResponse | null): ToolbarSlots {
  return (
    slots &&
    slots.map((slot) => {
      const [caption, shortCaption] = nameOf(slot, names)?.split('#') ?? [];
      return { ...slot, caption: caption ?? slot.caption, shortCaption: shortCaption ?? slot.shortCaption };
    })
  );
}

function nameOf({ type, params }: ToolbarSlot, names: CaptionResponse | null): string | null | undefined {
  if (type === 'SPORT') return names?.sports?.[String(params?.['SPORT_ID'])];
  if (type === 'LEAGUE') return names?.leagues?.[String(params?.['LEAGUE_CODE'])];
  return null;
}
