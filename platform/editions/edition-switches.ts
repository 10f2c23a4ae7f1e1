import type { Edition } from './edition.ts';

/** Why a visitor may not use the site, and what to show him instead. */
export interface AccessRefusal {
  readonly message: string;
  readonly reason: 'COUNTRY_BLOCKED' | 'DEVICE_BLOCKED';
  readonly redirectUrl?: string;
}

type Values = Readonly<Record<string, unknown>>;

/** What the edition tells its clients before their first screen, as changed by tests until the next reset. */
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
