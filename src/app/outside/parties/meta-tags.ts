import type { Surroundings } from '../outside-party';
import { addElement } from '../page-elements';

/** By these, the store of the app and the owners' consoles of other sites know the page. */
export function loadMetaTags({ parameters }: Surroundings): void {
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
