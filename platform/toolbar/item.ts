import type { Names } from '../texts/names.ts';

/** An item as an editor has put it into a toolbar. */
export interface Item {
  readonly type: string;
  readonly caption: Names;
  readonly params?: Readonly<Record<string, unknown>>;
  /** A picture among the operator's resources. */
  readonly iconId?: string;
}
