/*
 * Puts the local replacements for external services under one common path and connects them to the
 * platform. Plain scripts and pixels come from tables, while services with behaviour of their own
 * register their routes through separate functions. Those that need matches, sessions or other
 * state also receive the platform. Depending on the edition, a middleware also keeps a CRM cookie
 * in step with the session.
 */
import { scriptReply } from '../http/browser-script.ts';
import { htmlReply } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import type { Middleware } from '../http/server.ts';
import type { Platform } from '../platform.ts';
import { registerBetBuilders } from './bet-builder/bet-builder-routes.ts';
import { registerCaptcha } from './captcha.ts';
import { registerCasinoSites } from './casino-sites/casino-sites.ts';
import { registerCommunity } from './community.ts';
import { registerDraws } from './draws.ts';
import { registerEsports } from './esports/esports-routes.ts';
import { registerVideoStreams } from './video-stream/video-stream-routes.ts';
import { registerFingerprint } from './fingerprint/fingerprint-routes.ts';
import { registerFlashBets } from './flash-bets/flash-bets-routes.ts';
import { registerFrameResizer } from './frame-resizer/frame-resizer-routes.ts';
import { registerLiveTables } from './live-tables/live-tables-routes.ts';
import { registerMaps } from './maps/maps-routes.ts';
import { registerMatchTrackers } from './match-tracker/match-tracker-routes.ts';
import { registerOddsScanner } from './odds-scanner/odds-scanner-routes.ts';
import { TRACKING_PIXELS, THIRD_PARTY_SCRIPTS } from './third-party-scripts.ts';
import { EXTERNAL_PATH } from './third-party-settings.ts';
import { recordCalls } from './record-calls.ts';
import { registerSupportChat } from './support-chat.ts';
import { registerStatsPerform } from './stats-perform/stats-perform-routes.ts';
import { widgetPage } from './widget-pages.ts';

const CRM_COOKIE = 'ft_jwt';

/** The smallest possible image: one transparent pixel. */
const PIXEL = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');

/**
 * Stands in for all third-party services whose scripts the client loads, so that nothing is loaded from other sites.
 */
export function registerThirdParties(root: Router, platform: Platform): void {
  const { edition, middleware, sessions } = platform;
  // The media settings build their addresses from the same constant, so the client's requests
  // arrive at these routes.
  const external = root.withPrefix(EXTERNAL_PATH);
  // The same function serves each of these paths, and only the interface passed with it differs:
  // for /twitter/uwt.js it names the function twq.
  for (const [address, thirdParty] of Object.entries(THIRD_PARTY_SCRIPTS))
    external.get(address, () => scriptReply(recordCalls, thirdParty));
  // What the client sends in the query is ignored.
  for (const address of TRACKING_PIXELS)
    external.get(address, () => reply(200, PIXEL, { 'Content-Type': 'image/gif' }));
  registerCaptcha(external, platform.captcha);
  registerCasinoSites(external, platform);
  registerCommunity(external, platform);
  registerDraws(external, platform);
  registerEsports(external, platform);
  registerFingerprint(external);
  registerFlashBets(external, platform);
  registerFrameResizer(external);
  registerMatchTrackers(external, platform);
  registerVideoStreams(external);
  registerLiveTables(external, platform);
  registerMaps(external);
  registerBetBuilders(external, platform);
  registerOddsScanner(external, platform);
  registerStatsPerform(external, platform);
  registerSupportChat(external, platform);
  external.get('/widgets/:name', ({ params }) => {
    const page = widgetPage(params['name']!);
    return page ? htmlReply(page) : reply(404, `There is no widget "${params['name']}"`);
  });
  external.get('/affiliates/postback', () => reply(200, 'OK'));

  /**
   * Sets the CRM's own sign-in token as a cookie for every session, and deletes it at logout. The token is only
   * valid for the CRM.
   */
  const crmSignIn: Middleware = (exchange) => {
    const account = sessions.accountOf(exchange);
    // Without an account this text ends in "undefined", but it is only sent after the check for an
    // account below.
    const cookie = `${CRM_COOKIE}=crm-${account?.info.uuid}`;
    // Appending keeps cookies that other code has set on the same response. The path is the same
    // for setting and deleting, because a browser deletes a cookie only if its path matches.
    const setCookie = (text: string) => exchange.response.appendHeader('Set-Cookie', `${text}; Path=/`);
    // Logout is checked first, since the request may still belong to a session and would otherwise
    // set the cookie again. In other requests, it is sent only if the browser doesn't have it yet:
    // after a change from user 1 to user 2, "crm-1" doesn't match "crm-2", so the new value
    // replaces the old one.
    if (exchange.path.endsWith('/logout.html')) setCookie(`${CRM_COOKIE}=; Max-Age=0`);
    else if (account && !exchange.header('cookie')?.includes(cookie)) setCookie(`${cookie}; SameSite=Lax`);
  };
  if (edition.serverParameters['B_USE_FAST_TRACK']) middleware.push(crmSignIn);
}
