import { convertCurrency } from '../marketing-payloads';
import { type Surroundings, type With, removeWhen } from '../outside-party';
import {
  type Place,
  addNoscript,
  addScript,
  command,
  pageGlobals,
  showEvent,
  withQuery,
} from '../page-elements';

const GOOGLE_TAGS = {
  registration: ['gt_script_regis', 'gt_noscript_regis'],
  confirmed: ['gt_script_confirmregis', 'gt_noscript_confirmregis'],
  deposit: ['gt_script_deposit', 'gt_noscript_deposit'],
};

export function loadGoogleTagManager(around: With<'id' | 'host'>): void {
  if (around.parameters.isIcParameterOn('enableGoogleTag')) addTagManager(around, 'head end', 'body end');
}

/** Loads the tag that counts conversions of ad campaigns. */
export function loadGoogleTags({ id, host }: With<'id' | 'host'>): void {
  addScript(withQuery(`${host}/gtag/js`, { id }));
  const globals = pageGlobals();
  const layer = (globals['dataLayer'] ??= []) as unknown[];
  // The library accepts only an `arguments` object, which arrow functions don't have.
  globals['gtag'] = function () {
    // eslint-disable-next-line prefer-rest-params
    layer.push(arguments);
  };
  command('gtag', 'js', new Date());
  command('gtag', 'config', id);
}

export function loadAdditionalGoogleTags(around: With<'id' | 'host'>): void {
  addTagManager(around, 'head start', 'body start');
  around.loaded.gtm.next(true);
}

export function loadGA4TagManager(around: With<'id' | 'host'>): void {
  addTagManager(around, 'head end', 'body end');
}

export function loadGoogleTagRegistration(around: With<'id'>): void {
  conversion(around, 'gt_script_regis', 'registration');
}

export function loadGoogleTagConfirmedRegistration(around: With<'id'>): void {
  conversion(around, 'gt_script_confirmregis', 'confirmedRegistration');
}

export function loadGoogleTagRegistrationActivate(around: With<'id'>): void {
  conversion(around, 'gt_script_regis_activate', 'activation');
}

export function loadGoogleTagDeposit(
  around: With<'id'>,
  _: unknown,
  value: number | string,
  transactionId: string,
  currency: string,
): void {
  conversion(around, 'gt_script_deposit', 'deposit', {
    value: String(value),
    currency: convertCurrency(currency),
    transaction_id: transactionId,
  });
}

export function removeGoogleTagRegistration(around: Surroundings): void {
  removeWhen(around, 'googleTagsId', GOOGLE_TAGS.registration);
}

export function removeGoogleTagConfirmedRegistration(around: Surroundings): void {
  removeWhen(around, 'googleTagsId', GOOGLE_TAGS.confirmed);
}

export function removeGoogleTagDeposit(around: Surroundings): void {
  removeWhen(around, 'googleTagsId', GOOGLE_TAGS.deposit);
}

export function removeGoogleTags(around: Surroundings): void {
  removeWhen(around, 'googleTagsId', [...Object.values(GOOGLE_TAGS).flat(), 'gt_script_regis_activate']);
}

function conversion({ id, parameters }: With<'id'>, element: string, label: string, more: object = {}): void {
  const send_to = `${id}/${parameters.getIcParameterValue(`outsideTag.googleTags.${label}`) ?? ''}`;
  showEvent(element, 'gtag', 'event', 'conversion', { send_to, ...more });
}

/** Adds the tag manager's library, which reads the data layer, and its iframe for browsers without JavaScript. */
function addTagManager({ id, host }: With<'id' | 'host'>, library: Place, frame: Place): void {
  if (!addScript(withQuery(`${host}/gtm.js`, { id }), { place: library })) return;
  const layer = (pageGlobals()['dataLayer'] ??= []) as unknown[];
  layer.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
  const src = withQuery(`${host}/ns.html`, { id });
  addNoscript(frame, {}, 'iframe', { src, height: '0', width: '0', style: 'display:none' });
}
