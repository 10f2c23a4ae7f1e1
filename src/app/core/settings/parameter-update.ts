import { numberOf } from './number-of';

/** The levels a server parameter can be set at, from the most general to the most particular. */
const PARAMETER_LEVELS = ['ROOT', 'GROUP', 'LOCATION', 'TERMINAL', 'IUSER'] as const;

export type ParameterLevel = (typeof PARAMETER_LEVELS)[number];

/** A pushed change of one server parameter. */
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
 * A value set at a more particular level hides changes at the levels above it, until it is withdrawn:
 * then the update names the withdrawn level as its previous one.
 */
export function updateReplaces(update: ParameterUpdate, storedLevel: string): boolean {
  const level = parameterLevelNum(update.level);
  const stored = parameterLevelNum(storedLevel);
  if (level === null || stored === null) return false;
  return level >= stored || parameterLevelNum(update.previousLevel) === stored;
}

/** The typed value of a pushed text, or null when the text is no number where one is due. */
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
