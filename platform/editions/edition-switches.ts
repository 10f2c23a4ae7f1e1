import type { Edition } from './edition.ts';

/** Why a visitor may not use the site, and the page to show instead. */
export interface AccessRefusal {
  readonly message: string;
  readonly reason: 'COUNTRY_BLOCKED' | 'DEVICE_BLOCKED';
  readonly redirectUrl?: string;
}

type Values = Readonly<Record<string, unknown>>;

/** Settings that clients load before their first screen. Tests can change them until the next reset. */
export class EditionSwitches {
  properties!: Values;
  instanceParameters!: Values;
  refusal!: AccessRefusal | null;

  private readonly edition: Edition;

  constructor(edition: Edition) {
    this.edition = edition;
    this.reset();
  }

  reset(): void {
    this.properties = this.edition.properties;
    this.instanceParameters = this.edition.instanceParameters;
    this.refusal = null;
  }
}
