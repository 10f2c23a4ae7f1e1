import { inject } from '@angular/core';
import { AuthStateService } from '../../core/session/auth-state-service';
import { fastTrackSettings } from './fast-track-settings';
import type { PartyClass } from '../outside-party';
import { addScript, cookieValue, pageGlobals, unharmed } from '../page-elements';

/** The CRM with its inbox and notifications. */
export function FastTrack<Base extends PartyClass>(base: Base) {
  return class extends base {
    private readonly authState = inject(AuthStateService);

    /** The CRM has a sign-in token of its own, a cookie of the platform; the player's session is not its business. */
    loadFastTrackAuthScript(): void {
      const needed = this.needed('fastTrack');
      if (!needed || !this.parameters.getParameterValue('B_USE_FAST_TRACK')) return;
      const [brand, address] = needed;
      const signIn = this.authState.isAuthenticated() && cookieValue('ft_jwt');
      if (!signIn) {
        console.error('Session not found');
        return;
      }
      const rich = this.parameters.isIcParameterOn('enableFastTrackRichInbox');
      const globals = pageGlobals();
      globals['sid'] = signIn;
      globals['fasttrackbrand'] = brand;
      if (rich || this.parameters.isIcParameterOn('enableFastTrackOnsiteNotifications')) {
        globals['fasttrack'] = fastTrackSettings({
          rich,
          moreTexts: this.parameters.isIcParameterOn('enableFastTrackRichInboxTranslations'),
          contactEmail: this.parameters.getIcParameterValue('fastTrack.contactEmail') ?? '',
          text: (key) => this.translate.instant(key),
        });
      }
      const onLoad = () => {
        const Loader = globals['FastTrackLoader'] as (new () => unknown) | undefined;
        if (Loader) new Loader();
      };
      addScript(address, { place: 'body end', onLoad });
    }

    logoutFastTrackScript(): void {
      const crm = pageGlobals()['FasttrackCrm'] as { logout?(): void } | undefined;
      unharmed('FasttrackCrm', () => crm?.logout?.());
    }
  };
}
