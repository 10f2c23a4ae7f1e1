import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Edition } from './edition.ts';

/** Returns the paths that the platform handles itself. All others belong to the client. */
export function platformPaths({ properties, instanceParameters }: Edition): string[] {
  return [
    '/properties',
    '/info/',
    '/steering/',
    '/ws3/',
    `${EXTERNAL_PATH}/`,
    `/${properties.context}/`,
    `/${properties.context_vudo2}/`,
    `${instanceParameters['vudo2FaceUrl']}/`,
    `${instanceParameters.vudo2liveAppUrl}/`,
    `${instanceParameters.vudo2offerAppUrl}/`,
  ];
}
