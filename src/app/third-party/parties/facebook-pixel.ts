import { convertCurrency, nonEmptyAsStrings } from '../marketing-payloads';
import { type PartyContext, type ContextWith, onNavigation, removeIfConfigured } from '../party-context';
import {
  PIXEL,
  addNoscript,
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  sendEvent,
  withQuery,
} from '../page-elements';

const PIXEL_TAGS = [
  'fbp_script_reg_start',
  'fbp_script_reg_activate',
  'fbp_script_reg_finish',
  'fbp_script_deposit',
];

export function loadPixel({ id, host, parameters }: ContextWith<'id' | 'host'>): void {
  defineCommandQueue('fbq', { properties: { loaded: true, version: '2.0' } });
  pageGlobals()['_fbq'] ??= pageGlobals()['fbq'];
  const isNew = addScript(`${host}/en_US/fbevents.js`);
  command('fbq', 'init', id);
  command('fbq', 'track', 'PageView');
  const images = parameters.getIcParameterValue('thirdPartyHost.facebookPixel');
  const src = withQuery(`${images}/tr`, { id, ev: 'PageView', noscript: 1 });
  if (isNew) addNoscript('head end', {}, 'img', { ...PIXEL, src });
}

export function loadFBPixelRegistrationStart(): void {
  sendEvent('fbp_script_reg_start', 'fbq', 'track', 'Lead');
}

export function loadFBPixelRegistrationActivate(): void {
  sendEvent('fbp_script_reg_activate', 'fbq', 'track', 'AddToCart');
}

export function loadFBPixelFinish(): void {
  sendEvent('fbp_script_reg_finish', 'fbq', 'track', 'InitiateCheckout');
}

export function loadFBPixelDeposit(_: unknown, value: number | string, currency?: string | null): void {
  const data = nonEmptyAsStrings({ value, currency: currency && convertCurrency(currency) });
  sendEvent('fbp_script_deposit', 'fbq', 'track', 'Purchase', data);
}

export function removeFBPixelTags(context: PartyContext): void {
  removeIfConfigured(context, 'ga4TagManager', PIXEL_TAGS);
}

export function updateFBPixelTagsForUrl(context: PartyContext): void {
  onNavigation(context, () => removeFBPixelTags(context));
}
