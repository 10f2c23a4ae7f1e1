const NO_VALUE = ['undefined', 'NULL', 'DEFAULT'];

/** Writes a special value into the places that a live label keeps for it; "2/1" may fill two of them. */
export function liveLabel(text: string, specialValue: string | null | undefined): string {
  if (!specialValue || NO_VALUE.includes(specialValue)) return text;
  if (text.includes('%s1') && text.includes('%s2') && specialValue.includes('/')) {
    const [first = '', second = ''] = specialValue.split('/');
    return text.replace('%s1', () => first).replace('%s2', () => second);
  }
  return text.replace('%s', () => specialValue);
}
