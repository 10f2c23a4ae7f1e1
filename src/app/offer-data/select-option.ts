/** An option of a selection list. */
export interface SelectOption {
  readonly value: string;
  readonly name: string;
  readonly order?: number | null;
}
