import { fastTrackSettings } from './fast-track-settings';
import type { ContextWith } from '../party-context';
import { addScript, getCookieValue, pageGlobals } from '../page-elements';

/**
 * Loads the CRM with its inbox and notifications. It logs in with its own token, from a cookie that the platform
 * sets, and must not get the user's session.
 */
export function loadFastTrackAuthScript(context: ContextWith<'brand' | 'address'>): void {
  const { parameters } = context;
  if (!parameters.getParameterValue('B_USE_FAST_TRACK')) return;
  const crmToken = context.authState.isAuthenticated() && getCookieValue('ft_jwt');
  if (!crmToken) {
    console.error('Session not found');
    return;
  }
  const rich = parameters.isIcParameterOn('enableFastTrackRichInbox');
  const globals = pageGlobals();
  globals['sid'] = crmToken;
  globals['fasttrackbrand'] = context.brand;
  if (rich || parameters.isIcParameterOn('enableFastTrackOnsiteNotifications')) {
    globals['fasttrack'] = fastTrackSettings({
      rich,
      moreTexts: parameters.isIcParameterOn('enableFastTrackRichInboxTranslations'),
      contactEmail: parameters.getIcParameterValue('fastTrack.contactEmail') ?? '',
      text: (key) => context.translate.instant(key),
    });
  }
  const onLoad = () => {
    const Loader = globals['FastTrackLoader'] as (new () => unknown) | undefined;
    if (Loader) new Loader();
  };
  addScript(context.address, { position: 'body end', onLoad });
}

export function logoutFastTrackScript(): void {
  const crm = pageGlobals()['FasttrackCrm'] as { logout?(): void } | undefined;
  crm?.logout?.();
}
