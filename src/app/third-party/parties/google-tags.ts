import { convertCurrency } from '../marketing-payloads';
import { type PartyContext, type ContextWith, removeIfConfigured } from '../party-context';
import {
  type ElementPosition,
  addNoscript,
  addScript,
  command,
  globalList,
  pageGlobals,
  sendEvent,
  withQuery,
} from '../page-elements';

const GOOGLE_TAGS = {
  registration: ['gt_script_regis', 'gt_noscript_regis'],
  confirmed: ['gt_script_confirmregis', 'gt_noscript_confirmregis'],
  deposit: ['gt_script_deposit', 'gt_noscript_deposit'],
};

export function loadGoogleTagManager(context: ContextWith<'id' | 'host'>): void {
  if (context.parameters.isIcParameterOn('enableGoogleTag')) addTagManager(context, 'head end', 'body end');
}

/** Loads the tag that counts conversions of ad campaigns. */
export function loadGoogleTags({ id, host }: ContextWith<'id' | 'host'>): void {
  addScript(withQuery(`${host}/gtag/js`, { id }));
  const layer = globalList('dataLayer');
  // The library accepts only an `arguments` object, which arrow functions don't have.
  pageGlobals()['gtag'] = function () {
    // eslint-disable-next-line prefer-rest-params
    layer.push(arguments);
  };
  command('gtag', 'js', new Date());
  command('gtag', 'config', id);
}

export function loadAdditionalGoogleTags(context: ContextWith<'id' | 'host'>): void {
  addTagManager(context, 'head start', 'body start');
  context.loaded.gtm.next(true);
}

export function loadGA4TagManager(context: ContextWith<'id' | 'host'>): void {
  addTagManager(context, 'head end', 'body end');
}

export function loadGoogleTagRegistration(context: ContextWith<'id'>): void {
  reportConversion(context, 'gt_script_regis', 'registration');
}

export function loadGoogleTagConfirmedRegistration(context: ContextWith<'id'>): void {
  reportConversion(context, 'gt_script_confirmregis', 'confirmedRegistration');
}

export function loadGoogleTagRegistrationActivate(context: ContextWith<'id'>): void {
  reportConversion(context, 'gt_script_regis_activate', 'activation');
}

export function loadGoogleTagDeposit(
  context: ContextWith<'id'>,
  _: unknown,
  value: number | string,
  transactionId: string,
  currency: string,
): void {
  reportConversion(context, 'gt_script_deposit', 'deposit', {
    value: String(value),
    currency: convertCurrency(currency),
    transaction_id: transactionId,
  });
}

export function removeGoogleTagRegistration(context: PartyContext): void {
  removeIfConfigured(context, 'googleTagsId', GOOGLE_TAGS.registration);
}

export function removeGoogleTagConfirmedRegistration(context: PartyContext): void {
  removeIfConfigured(context, 'googleTagsId', GOOGLE_TAGS.confirmed);
}

export function removeGoogleTagDeposit(context: PartyContext): void {
  removeIfConfigured(context, 'googleTagsId', GOOGLE_TAGS.deposit);
}

export function removeGoogleTags(context: PartyContext): void {
  removeIfConfigured(context, 'googleTagsId', [
    ...Object.values(GOOGLE_TAGS).flat(),
    'gt_script_regis_activate',
  ]);
}

function reportConversion(
  { id, parameters }: ContextWith<'id'>,
  element: string,
  label: string,
  more: object = {},
): void {
  const tag = parameters.getIcParameterValue(`thirdPartyTag.googleTags.${label}`) ?? '';
  sendEvent(element, 'gtag', 'event', 'conversion', { send_to: `${id}/${tag}`, ...more });
}

/** Adds the tag manager's library, which reads the data layer, and its iframe for browsers without JavaScript. */
function addTagManager(
  { id, host }: ContextWith<'id' | 'host'>,
  library: ElementPosition,
  frame: ElementPosition,
): void {
  if (!addScript(withQuery(`${host}/gtm.js`, { id }), { position: library })) return;
  globalList('dataLayer').push({ 'gtm.start': Date.now(), event: 'gtm.js' });
  const src = withQuery(`${host}/ns.html`, { id });
  addNoscript(frame, {}, 'iframe', { src, height: '0', width: '0', style: 'display:none' });
}
