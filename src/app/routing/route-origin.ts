/** How a page was reached; the route data `origin`, read by the page that the route opens. */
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
