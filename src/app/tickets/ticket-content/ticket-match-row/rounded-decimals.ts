/** Rounds all decimal numbers in a text to one decimal, half away from zero. */
export function roundedDecimals(text: string): string {
  return text.replace(/([+-]?)(\d+)\.(\d+)/g, (_, sign: string, whole: string, decimals: string) => {
    const tenths = Number(whole + decimals[0]) + Number(Number(decimals[1] ?? 0) >= 5);
    return `${sign === '-' ? sign : ''}${Math.floor(tenths / 10)}.${tenths % 10}`;
  });
}
