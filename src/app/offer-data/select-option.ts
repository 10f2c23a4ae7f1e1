/** An entry of a choice list. */
export interface SelectOption {
  readonly value: string;
  readonly name: string;
  readonly order?: number | null;
}
