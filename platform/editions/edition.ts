export type EditionCode = 'korrs' | 'korme' | 'korba' | 'kormk';

/** Where an edition's players find the casino: in its own lobbies, or on one of a partner's two sites. */
export type Casino = 'every' | 'lobbies' | 'older site' | 'redesigned site';

export interface Edition {
  readonly name: string;
  /** The answer of the properties request. */
  readonly properties: Readonly<Record<string, unknown>> & {
    readonly instanceCode: EditionCode;
    readonly context: string;
    readonly context_vudo2: string;
  };
  readonly languages: readonly string[];
  readonly casino: Casino;
  /** Has everything that any operator may have. */
  readonly isShowcase: boolean;
  /** Instance parameters: texts by key; a switch is on only when it is "true". */
  readonly instanceParameters: Readonly<Record<string, string>> & {
    /** The addresses of the two event servers. */
    readonly vudo2liveAppUrl: string;
    readonly vudo2offerAppUrl: string;
  };
  /** Server parameters by name: [type, value]; "B" boolean, "I" integer, "F" decimal, "S" text. */
  readonly serverParameters: Readonly<Record<string, readonly [type: string, value: unknown]>>;
}
