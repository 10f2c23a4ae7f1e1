import type { Edition } from './edition.ts';

/** What the platform answers itself; every other address is the client's. */
export function ownPaths({ properties, instanceParameters }: Edition): string[] {
  return [
    '/properties',
    '/info/',
    '/steering/',
    '/ws3/',
    '/outside/',
    `/${properties.context}/`,
    `/${properties.context_vudo2}/`,
    `${instanceParameters['vudo2FaceUrl']}/`,
    `${instanceParameters.vudo2liveAppUrl}/`,
    `${instanceParameters.vudo2offerAppUrl}/`,
  ];
}
