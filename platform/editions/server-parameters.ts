import type { Account, Accounts } from '../accounts/accounts.ts';
import type { Edition } from './edition.ts';

/**
 * Levels at which a value can be set, the most general first. Each has the field of the user record that says
 * where the user belongs.
 */
const LEVEL_FIELDS = {
  ROOT: null,
  GROUP: 'group',
  LOCATION: 'location',
  TERMINAL: 'terminal',
  IUSER: 'uuid',
} as const;
const LEVELS = Object.keys(LEVEL_FIELDS) as ParameterLevel[];

export type ParameterLevel = keyof typeof LEVEL_FIELDS;

export interface ParameterChange {
  readonly name: string;
  readonly level: ParameterLevel;
  /** Group, location, terminal or user that the value applies to. Not set at the level "ROOT". */
  readonly target?: string;
  /** If missing, the value that was set for this target is removed. */
  readonly value?: unknown;
}

/** A change in the format in which it is pushed to clients. */
export interface ParameterUpdate {
  readonly key: string;
  readonly level: ParameterLevel;
  readonly previousLevel: ParameterLevel;
  readonly value: string;
}

/** Server parameters: the edition's defaults, and values that were set later for all or some users. */
export class ServerParameters {
  private readonly edition: Edition;
  private readonly accounts: Accounts;
  private changes: readonly ParameterChange[] = [];

  constructor(edition: Edition, accounts: Accounts) {
    this.edition = edition;
    this.accounts = accounts;
  }

  has(name: string): boolean {
    return name in this.edition.serverParameters;
  }

  valuesFor(account: Account | null) {
    const names = Object.keys(this.edition.serverParameters);
    return {
      parameterTypeMap: Object.fromEntries(
        names.map((name, i) => [parameterKey(i), { name, type: this.typeOf(name) }]),
      ),
      parameterValueMap: Object.fromEntries(
        names.map((name) => [name, this.valueAt(name, account?.info ?? {})]),
      ),
    };
  }

  /** Returns `undefined` if the edition has no such parameter. */
  valueFor(account: Account | null, name: string): unknown {
    return this.has(name) ? this.valueAt(name, account?.info ?? {}).value : undefined;
  }

  change(change: ParameterChange): ParameterUpdate {
    const { name, level, target, value } = change;
    const field = LEVEL_FIELDS[level];
    const affectedUser = this.accounts.all().find(({ info }) => field && info[field] === target);
    const userInfo = affectedUser?.info ?? (field ? { [field]: target } : {});
    const before = this.valueAt(name, userInfo, level);
    const others = this.changes.filter(
      (other) => other.name !== name || other.level !== level || other.target !== target,
    );
    this.changes = value === undefined ? others : [...others, change];
    const after = this.valueAt(name, userInfo, level);
    return {
      key: parameterKey(Object.keys(this.edition.serverParameters).indexOf(name)),
      level: after.level,
      previousLevel: before.level,
      value: pushedValue(after.value),
    };
  }

  reset(): void {
    this.changes = [];
  }

  /** Returns the most specific value for a user, down to the given level. */
  private valueAt(
    name: string,
    info: Readonly<Record<string, unknown>>,
    lowestLevel: ParameterLevel = 'IUSER',
  ) {
    for (const level of LEVELS.slice(0, LEVELS.indexOf(lowestLevel) + 1).reverse()) {
      const field = LEVEL_FIELDS[level];
      const change = this.changes.find(
        (candidate) =>
          candidate.name === name &&
          candidate.level === level &&
          (!field || candidate.target === info[field]),
      );
      if (change) return { value: change.value, level };
    }
    return { value: this.edition.serverParameters[name]![1], level: 'ROOT' as const };
  }

  private typeOf(name: string): string {
    return this.edition.serverParameters[name]![0];
  }
}

/** Pushed switches are "D" if they are on, and "N" if they are off. */
function pushedValue(value: unknown): string {
  if (typeof value !== 'boolean') return String(value);
  return value ? 'D' : 'N';
}

/** Pushed changes identify a parameter by this key instead of its name. */
const parameterKey = (index: number) => `P${1000 + index}`;
