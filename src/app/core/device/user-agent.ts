const MOBILE = /Mobi|Android|webOS|iPhone|iPad|iPod|BlackBerry|IEMobile|Opera Mini/i;

export function isMobileUserAgent(userAgent: string): boolean {
  return MOBILE.test(userAgent);
}

export function isIPad(userAgent: string): boolean {
  return userAgent.includes('iPad');
}
