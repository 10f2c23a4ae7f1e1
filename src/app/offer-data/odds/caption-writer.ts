import { type CaptionDialect, fillCaption } from './caption-template';
import { NO_LINE, hasSpecifiers } from './special-value';

type Text = string | null | undefined;

/** Formats the names of markets and outcomes for display. */
export abstract class CaptionWriter {
  protected abstract readonly dialect: CaptionDialect;

  /** For a name without any values, pass " " as the special value and no names. */
  getBetPickOrGroupName(
    template: Text,
    specialValue: Text,
    home: Text,
    away: Text,
    league: Text,
  ): string | null {
    return fillCaption(template, specialValue, { home, away, league }, this.dialect);
  }

  getDisplaySpecifiers(
    template: Text,
    specialValue: Text,
    home: Text,
    away: Text,
    league: Text,
    inParentheses: boolean,
  ): string | null {
    if (specialValue === NO_LINE) return null;
    const text = hasSpecifiers(specialValue)
      ? this.getBetPickOrGroupName(template, specialValue, home, away, league)
      : (specialValue ?? null);
    return text && inParentheses ? `(${text})` : text;
  }

  isSpecValueWithSpecifiers(specialValue: Text): boolean {
    return hasSpecifiers(specialValue);
  }
}
