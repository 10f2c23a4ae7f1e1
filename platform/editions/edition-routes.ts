/*
 * Serves the settings of the edition to clients and lets steering requests change them while the
 * server runs. The read routes look into the shared switches on each request, so a change made by
 * a steering route shows in the next response. Server parameters come from their own object and
 * depend on the account of the session.
 */
import { type Router, reply } from '../http/router.ts';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import { OTHER_SITE, replaceOtherSite } from '../third-party/other-site.ts';
import type { Platform } from '../platform.ts';

const APPLICATIONS = ['MOBILE', 'DESKTOP', 'KIOSK'];

/** Settings that clients load before their first screen. */
export function registerEdition(root: Router, platform: Platform): void {
  const { edition, switches, parameters, sessions, vudo, rest, steering } = platform;
  root.get('/properties', () => switches.properties);

  vudo.get('/parametersData.json', (exchange) =>
    replaceOtherSite(parameters.valuesFor(sessions.accountOf(exchange)), exchange.header('host')!),
  );
  vudo.get('/iParameters.json', ({ query, header }) => {
    // Both conditions must hold, and case counts: on korrs, "KIOSK" with the instance code "korrs"
    // passes, while "kiosk" or a missing application gets status 400.
    const known = APPLICATIONS.includes(query.get('application') ?? '');
    if (!known || query.get('instance_code') !== edition.properties.instanceCode) {
      return reply(400, { message: 'There are no parameters for this application of this instance' });
    }
    // The stand-ins for third-party services run on this server, so use the host name of the request.
    const host = header('host')!;
    const site = `http://${host}`;
    // The switches are spread last, so a value set through steering wins over the three built
    // here.
    const values = {
      allowedMessageOrigins: `${site}@${OTHER_SITE}`,
      ticketStatusShareLink: `${site}${EXTERNAL_PATH}/tickets/`,
      xticketStatusShareLink: `${site}${EXTERNAL_PATH}/tickets/`,
      ...switches.instanceParameters,
    };
    return replaceOtherSite(values, host);
  });
  vudo.get('/isAllowedAccess.json', () => {
    const { refusal } = switches;
    return refusal ? { vudoResponseStatus: 'ERROR', data: refusal } : { vudoResponseStatus: 'OK' };
  });
  rest.get('/offer/:language/languages', () => edition.languages);

  steering.post('/properties', ({ json }) => {
    // Builds a new object, because after a reset the old one is the edition's own; writing into
    // that would outlast the next reset.
    switches.properties = { ...switches.properties, ...json<object>() };
    return switches.properties;
  });
  steering.post('/instance-parameters', ({ json }) => {
    switches.instanceParameters = { ...switches.instanceParameters, ...json<object>() };
    return switches.instanceParameters;
  });
  // A body of `null` lifts the refusal.
  steering.post('/refusal', ({ json }) => (switches.refusal = json()));
}
