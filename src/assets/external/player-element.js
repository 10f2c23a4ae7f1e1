/**
 * Returns a script element that replaces itself with the player of a stream. This file is plain JavaScript because
 * a stand-alone page loads it directly; the client has it in a bundle. All settings are strings: "true" enables
 * a setting, and empty ones are omitted.
 */
export function playerElement(settings) {
  const whenOn = (text) => (text === 'true' ? text : '');
  const attributes = {
    'data-uuid': settings.fixtureId,
    'data-outletkey': settings.outletKey,
    'data-apptype': 'csb',
    'data-streamuuid': settings.assetId,
    'data-streamuser': settings.userUuid,
    'data-oauthtoken': settings.oauthAccessToken,
    'data-env': 'betting',
    'data-responsive': 'true',
    'data-streamonly': 'true',
    'data-highlightList': whenOn(settings.highlightsSupported),
    'data-overlaysposition': 'middle',
    'data-overlaysevents': 'xg,shots,passes,tackles,fouls,offsides,corners',
    'data-statsswitch': whenOn(settings.enabledLmt),
    'data-visswitch': whenOn(settings.enabledStats),
    'data-lang': settings.lang,
  };
  const player = document.createElement('script');
  player.id = 'statsPerformScript';
  player.async = true;
  player.src = settings.scriptUrl;
  for (const [name, value] of Object.entries(attributes)) if (value) player.setAttribute(name, value);
  return player;
}
