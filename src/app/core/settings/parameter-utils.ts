import { Service, inject } from '@angular/core';
import { AppSettings } from './app-settings';
import {
  type ParameterUpdate,
  convertParameterValue,
  parameterLevelNum,
  shouldApplyUpdate,
} from './parameter-update';
import {
  type JackpotBanner,
  bonusPercents,
  happyHourPercent,
  parseBonusTable,
  parseJackpotBanners,
  parseRiskLevelPayouts,
  parseSharedValueMap,
  parseTokenLanguageMap,
  parseTokenMap,
} from './structured-parameters';

/** Reads server parameters (by name) and instance parameters (by key) from the settings. */
@Service()
export class ParameterUtils {
  private readonly settings = inject(AppSettings);

  getParameterValue<T = unknown>(name: string): T | null {
    return (this.settings.parameterValueMap?.[name]?.value as T | undefined) ?? null;
  }

  /** Some platforms send switches as strings. */
  isParameterOn(name: string): boolean {
    return String(this.getParameterValue(name)) === 'true';
  }

  getIcParameterValue<T = string>(key: string): T | null | undefined {
    return this.settings.icParams ? (this.settings.icParams[key] as T | undefined) : null;
  }

  /** Instance switches are strings. Only "true" means on. */
  isIcParameterOn(key: string): boolean {
    return this.getIcParameterValue(key) === 'true';
  }

  getParameterLevelNum(level: string | null | undefined): number | null {
    return parameterLevelNum(level);
  }

  updateParameter(update: ParameterUpdate): void {
    const type = this.settings.parameterTypeMap?.[update.key];
    const stored = type && this.settings.parameterValueMap?.[type.name];
    if (!stored || !shouldApplyUpdate(update, stored.level)) return;

    const value = convertParameterValue(update.value, type.type);
    if (value === null) {
      console.warn(`Ignored the update of parameter ${type.name}: "${update.value}" is not a number`);
      return;
    }
    stored.value = value;
    stored.level = update.level;
  }

  /** Finds the bonus by its position in the table, which lists 1, 2, 3, … matches in order. */
  getBonusForNumberOfMatches(count: number, live: boolean): number | null {
    const table = this.bonusTable(live);
    if (!table || count > table.maxMatches) return null;
    return table.rows[count - 1]?.percent ?? null;
  }

  /**
   * Finds the bonus by its number of matches. Returns `null` instead of a promise above the largest number with
   * a bonus.
   */
  getBonusForNumberOfMatchesAsync(count: number, live: boolean): Promise<number | null> | null {
    const table = this.bonusTable(live);
    if (!table || count > table.maxMatches) return null;
    return Promise.resolve(table.rows.find((row) => row.matches === count)?.percent ?? null);
  }

  getBonusData(): Map<number, number> {
    return bonusPercents(this.getParameterValue<string>('BONUS_PARAMETERS'));
  }

  getBonusHappyHour(): number | undefined {
    const text = this.getParameterValue<string>('BONUS_HAPPY_HOUR');
    if (text === null) return undefined;
    return happyHourPercent(text, new Date(Date.now() + this.settings.timezoneOffsetInMs));
  }

  getTournamentIds(): string[] {
    const text = this.getParameterValue<string>('VUDO_SHOW_TOURNAMENT');
    return text ? text.split('#') : [];
  }

  getMaxPayoutPerRiskLevel(): Map<number, number> | null {
    const text = this.getParameterValue<string>('BET_MAX_PAYOUT_PER_RISK_LEVEL');
    return text === null ? null : parseRiskLevelPayouts(text);
  }

  convertElbetTokenToMap(text: string | null): Map<string, string> | null {
    return text === null ? null : parseTokenMap(text);
  }

  convertElbetTokenToLanguageMap(text: string | null): Map<string, Map<string, string>> | null {
    return text === null ? null : parseTokenLanguageMap(text);
  }

  convertJackpotBannerOrderToken(): Map<string, JackpotBanner> | null {
    const text = this.getIcParameterValue('jackpotsBannerConfiguration');
    return text ? parseJackpotBanners(text) : null;
  }

  convertNsoftTokenToMap(text: string | null): Map<string, string> {
    return text === null ? new Map() : parseSharedValueMap(text);
  }

  private bonusTable(live: boolean) {
    const text = this.getParameterValue<string>(live ? 'BONUS_PARAMETERS_LIVE' : 'BONUS_PARAMETERS');
    return text === null ? null : parseBonusTable(text);
  }
}
