import type { LocalizedText } from '../texts/localized-text.ts';

/** An item of a toolbar, as the operator has configured it. */
export interface Item {
  readonly type: string;
  readonly caption: LocalizedText;
  readonly params?: Readonly<Record<string, unknown>>;
  /** Id of an icon in the operator's resources. */
  readonly iconId?: string;
}
