import { Service } from '@angular/core';
import type { RestrictAccessData } from '../start/restrict-access-data';
import type { ApplicationType } from './view-type';

/** Properties of the edition. Most are strings, and the platform defines their names. */
export interface Properties {
  readonly [key: string]: unknown;
  readonly instanceCode?: string;
  readonly translateInstanceCode?: string;
  readonly routeTranslateInstanceCode?: string;
  readonly context?: string;
  readonly context_vudo2?: string;
  readonly version?: string;
  readonly baseHref?: string;
  readonly responsiveThreshold?: string | number;
  readonly applicationTypeOverrider?: Readonly<Record<string, ApplicationType | ''>>;
}

export interface ParameterType {
  readonly name: string;
  /** "B" boolean, "I" integer, "F" decimal, anything else text. */
  readonly type: string;
}

export interface ParameterValue {
  value: unknown;
  level: string;
}

/**
 * Global settings, set by the startup loader and read everywhere. Changes are not published; to follow reloads,
 * subscribe to `ParametersService`.
 */
@Service()
export class AppSettings {
  properties: Properties | null = null;
  betParams: Readonly<Record<string, unknown>> | null = null;
  /** The instance parameters, overridden by the properties. */
  icParams: Record<string, unknown> | null = null;
  parameterTypeMap: Record<string, ParameterType> | null = null;
  parameterValueMap: Record<string, ParameterValue> | null = null;
  ccyForDisplay: string | null = null;
  baseUrl: string | null = null;
  application: ApplicationType | null = null;
  languages: string[] | null = null;
  restrictAccess = false;
  restrictAccessURL: RestrictAccessData | null = null;
  /** The platform's UTC offset minus the device's. */
  timezoneOffsetInMs = 0;
  integration = false;
  homePageConfig: string | null = null;
  scrollCustomStyle: string | null = null;
  agent: string | null = null;
}
