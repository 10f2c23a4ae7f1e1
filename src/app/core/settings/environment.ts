import { isDevMode } from '@angular/core';

declare const BUILD_VUDO_ADDRESS: string;
declare const BUILD_REST_API_ADDRESS: string;
declare const BUILD_VUDO2_MOBILE_ADDRESS: string;
declare const BUILD_FACE_ADDRESS: string;
declare const BUILD_GOOGLE_MAPS_API_KEY: string;
declare const BUILD_KIOSK_ORIGIN: string;

/** Settings of a build. `tools/build.ts` sets them from environment variables. */
export interface Environment {
  readonly production: boolean;
  readonly VUDO_ADDRESS: string;
  readonly REST_API_ADDRESS: string;
  /** Ends with "/", as the request for the properties appends "properties" to it. */
  readonly VUDO2_MOBILE_ADDRESS: string;
  readonly GOOGLE_MAPS_API_KEY: string;
  readonly FACE_ADDRESS: string;
  /** The only origin from which a kiosk build accepts AUTH messages. */
  readonly KIOSK_ORIGIN: string;
}

export const environment: Environment = {
  production: !isDevMode(),
  VUDO_ADDRESS: BUILD_VUDO_ADDRESS,
  REST_API_ADDRESS: BUILD_REST_API_ADDRESS,
  VUDO2_MOBILE_ADDRESS: BUILD_VUDO2_MOBILE_ADDRESS,
  GOOGLE_MAPS_API_KEY: BUILD_GOOGLE_MAPS_API_KEY,
  FACE_ADDRESS: BUILD_FACE_ADDRESS,
  KIOSK_ORIGIN: BUILD_KIOSK_ORIGIN,
};
