/** How the user reached a page. It is the route data `origin`, which the opened page reads. */
export type RouteOrigin =
  | 'HOME'
  | 'ACCOUNT_ACTIVATION'
  | 'ACCOUNT_ACTIVATION_WITH_CODE'
  | 'QR_DEPOSIT'
  | 'LOGIN'
  | 'PROMO'
  | 'KERO_SPORTS'
  | 'LIVE_SPECIAL'
  | 'ODDIN'
  | 'TIKET_VELORA'
  | 'RESET_PASSWORD';
