/** The scheme the browser would open the address with: blanks and line breaks in it hide nothing. */
function schemeOf(address: string): string | null {
  try {
    return new URL(address, 'https://relative.invalid').protocol;
  } catch {
    return null;
  }
}

/** Whether the address is a web page: http, https or relative. */
export function isWebAddress(address: string): boolean {
  return ['http:', 'https:'].includes(schemeOf(address) ?? '');
}

/** Whether the address names a web page in full, so that it can lead to another site. */
export function isFullWebAddress(address: string): boolean {
  return URL.canParse(address) && isWebAddress(address);
}

/** Whether opening the address would run a script inside the app. */
export function runsScript(address: string): boolean {
  return ['javascript:', 'vbscript:'].includes(schemeOf(address) ?? '');
}
