import type { PartyContext } from '../party-context';
import { addElement } from '../page-elements';

/** Adds the meta tags that link to the app in its store and prove to other sites who owns this one. */
export function loadMetaTags({ parameters }: PartyContext): void {
  const store = parameters.getIcParameterValue('appleItunesAppId');
  const tags = {
    'apple-itunes-app': store && `app-id=${store}`,
    'facebook-domain-verification': parameters.getIcParameterValue('fbDomainVerification'),
    'google-site-verification': parameters.getIcParameterValue('googleSiteVerificationId'),
  };
  for (const [name, content] of Object.entries(tags)) {
    if (content) addElement('head end', 'meta', { name, content });
  }
}
