import { fastTrackSettings } from './fast-track-settings';
import type { With } from '../outside-party';
import { addScript, getCookieValue, pageGlobals } from '../page-elements';

/**
 * Loads the CRM with its inbox and notifications. It logs in with its own token, from a cookie that the platform
 * sets, and must not get the user's session.
 */
export function loadFastTrackAuthScript(around: With<'brand' | 'address'>): void {
  const { parameters } = around;
  if (!parameters.getParameterValue('B_USE_FAST_TRACK')) return;
  const signIn = around.authState.isAuthenticated() && getCookieValue('ft_jwt');
  if (!signIn) {
    console.error('Session not found');
    return;
  }
  const rich = parameters.isIcParameterOn('enableFastTrackRichInbox');
  const globals = pageGlobals();
  globals['sid'] = signIn;
  globals['fasttrackbrand'] = around.brand;
  if (rich || parameters.isIcParameterOn('enableFastTrackOnsiteNotifications')) {
    globals['fasttrack'] = fastTrackSettings({
      rich,
      moreTexts: parameters.isIcParameterOn('enableFastTrackRichInboxTranslations'),
      contactEmail: parameters.getIcParameterValue('fastTrack.contactEmail') ?? '',
      text: (key) => around.translate.instant(key),
    });
  }
  const onLoad = () => {
    const Loader = globals['FastTrackLoader'] as (new () => unknown) | undefined;
    if (Loader) new Loader();
  };
  addScript(around.address, { place: 'body end', onLoad });
}

export function logoutFastTrackScript(): void {
  const crm = pageGlobals()['FasttrackCrm'] as { logout?(): void } | undefined;
  crm?.logout?.();
}
