export type EditionCode = 'korrs' | 'korme' | 'korba' | 'kormk';

/**
 * Where users of an edition find the casino: in the edition's own lobbies, or on one of two sites of a
 * partner.
 */
export type Casino = 'every' | 'lobbies' | 'older site' | 'redesigned site';

export interface Edition {
  readonly name: string;
  /** Response of "/properties". */
  readonly properties: Readonly<Record<string, unknown>> & {
    readonly instanceCode: EditionCode;
    readonly context: string;
    readonly context_vudo2: string;
  };
  readonly languages: readonly string[];
  readonly defaultLanguage: string;
  readonly lowestStake: number;
  readonly casino: Casino;
  /** Has all features that any operator may have. */
  readonly isShowcase: boolean;
  /** Instance parameters. All values are strings, and a switch is only on if its value is "true". */
  readonly instanceParameters: Readonly<Record<string, string>> & {
    /** URLs of the two event servers. */
    readonly vudo2liveAppUrl: string;
    readonly vudo2offerAppUrl: string;
  };
  /** Server parameters by name: [type, value]. Types: "B" boolean, "I" integer, "F" decimal, "S" text. */
  readonly serverParameters: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}

/** Returns the language that a request asks for, or the default if the edition doesn't have it. */
export function supportedLanguage({ languages, defaultLanguage }: Edition, asked: string | null): string {
  return asked && languages.includes(asked) ? asked : defaultLanguage;
}
