import type { TranslateService } from '@ngx-translate/core';

/** Returns the text of a key that the platform has defined, or `fallback` if the language has no such text. */
export function textOr(translate: TranslateService, key: string, fallback: string): string {
  // texts: *
  const text: string = translate.instant(key);
  return text === key ? fallback : text;
}
