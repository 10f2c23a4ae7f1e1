import { numberOf } from './number-of';

/** The levels at which a server parameter can be set, from the most general to the most specific. */
const PARAMETER_LEVELS = ['ROOT', 'GROUP', 'LOCATION', 'TERMINAL', 'IUSER'] as const;

export type ParameterLevel = (typeof PARAMETER_LEVELS)[number];

/** A pushed change of a server parameter. */
export interface ParameterUpdate {
  /** A key of `parameterTypeMap`, not the parameter's name. */
  readonly key: string;
  readonly level: string;
  readonly previousLevel: string;
  readonly value: string;
}

export function parameterLevelNum(level: string | null | undefined): number | null {
  const rank = PARAMETER_LEVELS.indexOf(level as ParameterLevel);
  return rank < 0 ? null : rank;
}

/**
 * Returns whether the update replaces the stored value. A value at a more specific level hides changes at more
 * general ones until it is removed. The update then has the removed level as `previousLevel`.
 */
export function shouldApplyUpdate(update: ParameterUpdate, storedLevel: string): boolean {
  const level = parameterLevelNum(update.level);
  const stored = parameterLevelNum(storedLevel);
  if (level === null || stored === null) return false;
  return level >= stored || parameterLevelNum(update.previousLevel) === stored;
}

/** Converts a pushed text to the parameter's type. Returns `null` if it should be a number but isn't. */
export function convertParameterValue(text: string, type: string): unknown {
  switch (type) {
    case 'B':
      return text === 'D' || text === 'Y';
    case 'I':
    case 'F':
      return numberOf(text);
    default:
      return text;
  }
}
