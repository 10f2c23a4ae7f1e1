const NO_VALUE = ['undefined', 'NULL', 'DEFAULT'];

/** Replaces the "%s" in a live label with the special value. "2/1" can fill "%s1" and "%s2". */
export function liveLabel(text: string, specialValue: string | null | undefined): string {
  if (!specialValue || NO_VALUE.includes(specialValue)) return text;
  if (text.includes('%s1') && text.includes('%s2') && specialValue.includes('/')) {
    const [first = '', second = ''] = specialValue.split('/');
    return text.replace('%s1', () => first).replace('%s2', () => second);
  }
  return text.replace('%s', () => specialValue);
}
