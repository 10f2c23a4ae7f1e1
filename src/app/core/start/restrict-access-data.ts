export type RestrictAccessReason = 'COUNTRY_BLOCKED' | 'DEVICE_BLOCKED';

/** Why the platform refuses this visitor, and what to show instead of the site. */
export interface RestrictAccessData {
  readonly message: string;
  readonly redirectUrl?: string;
  readonly reason: RestrictAccessReason;
}
