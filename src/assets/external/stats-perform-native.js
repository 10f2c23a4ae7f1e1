import { playerElement } from './player-element.js';

/*
 * The native app shows this page in a frame and tells it in the query what to play. Anybody can write such a
 * query, so it may only name a script that the deployment allows: those in the property
 * "statsPerform.allowedScripts", divided by "#".
 */
const settings = Object.fromEntries(new URLSearchParams(location.search));
const place = document.getElementById('app');
if (place && (await isAllowed(settings.scriptUrl))) place.replaceChildren(playerElement(settings));

async function isAllowed(address) {
  const answer = await fetch('../../properties');
  const allowed = (await answer.json())['statsPerform.allowedScripts'] ?? '';
  return !!address && allowed.split('#').includes(address);
}
