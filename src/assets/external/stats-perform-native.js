import { playerElement } from './player-element.js';

/*
 * The native app shows this page in an iframe, with the stream in the query. Anybody can create such a query, so
 * it may only name scripts that the operator allows in the property "statsPerform.allowedScripts", separated by
 * "#".
 */
const settings = Object.fromEntries(new URLSearchParams(location.search));
const container = document.getElementById('app');
if (container && (await isAllowed(settings.scriptUrl))) container.replaceChildren(playerElement(settings));

async function isAllowed(address) {
  const response = await fetch('../../properties');
  const allowed = (await response.json())['statsPerform.allowedScripts'] ?? '';
  return !!address && allowed.split('#').includes(address);
}
