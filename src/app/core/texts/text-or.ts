import type { TranslateService } from '@ngx-translate/core';

/** The text of a key that the platform has made up, or what is said where the language has none. */
export function textOr(translate: TranslateService, key: string, otherwise: string): string {
  // texts: *
  const text: string = translate.instant(key);
  return text === key ? otherwise : text;
}
