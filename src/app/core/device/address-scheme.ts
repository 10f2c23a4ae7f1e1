/** Returns the scheme that a browser would use for the address. Browsers ignore spaces and line breaks in it. */
function schemeOf(address: string): string | null {
  try {
    return new URL(address, 'https://relative.invalid').protocol;
  } catch {
    return null;
  }
}

/** Returns whether the address is a web page: http, https or relative. */
export function isWebAddress(address: string): boolean {
  return ['http:', 'https:'].includes(schemeOf(address) ?? '');
}

/** Returns whether the address is a complete web address, which can lead to another site. */
export function isFullWebAddress(address: string): boolean {
  return URL.canParse(address) && isWebAddress(address);
}

/** Returns whether opening the address would run a script inside the app. */
export function runsScript(address: string): boolean {
  return ['javascript:', 'vbscript:'].includes(schemeOf(address) ?? '');
}
