import { type PartyContext, type ContextWith, onNavigation, removeIfConfigured } from '../party-context';
import {
  PIXEL,
  addNoscript,
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  addDataElement,
  withQuery,
} from '../page-elements';

const TWITTER_TAGS = [
  'tw_global_script',
  'tw_script_reg_finish',
  'tw_noscript_reg_finish',
  'tw_script_deposit',
  'tw_noscript_deposit',
];

interface TwitterLibrary {
  readonly conversion?: { trackPid(id: string, sale: object): void };
}

export function loadTwitter({ id, host }: ContextWith<'id' | 'host'>): void {
  defineCommandQueue('twq', { libraryKey: 'exe', properties: { version: '1.1' } });
  addScript(`${host}/uwt.js`, { position: 'body end' });
  command('twq', 'init', id);
  command('twq', 'track', 'PageView');
}

export function loadTwitterRegistrationFinish(context: ContextWith<'host'>): void {
  reportConversion(context, 'reg_finish', 'registration', 0, 0);
}

export function loadTwitterDeposit(context: ContextWith<'host'>, amount: number | string): void {
  reportConversion(context, 'deposit', 'deposit', String(amount), 1);
}

export function removeTwitterTags(context: PartyContext): void {
  removeIfConfigured(context, 'twitterTagsId', TWITTER_TAGS);
}

export function updateTwitterTagsForUrl(context: PartyContext): void {
  onNavigation(context, () => removeTwitterTags(context));
}

function reportConversion(
  { host, parameters }: ContextWith<'host'>,
  event: string,
  setting: string,
  amount: string | number,
  quantity: number,
): void {
  const txn_id = parameters.getIcParameterValue(`thirdPartyTag.twitter.${setting}`) ?? '';
  const sale = { tw_sale_amount: amount, tw_order_quantity: quantity };
  addScript(`${host}/oct.js`, {
    position: 'body end',
    attributes: { id: 'tw_global_script' },
    onLoad: () => {
      const library = pageGlobals()['twttr'] as TwitterLibrary | undefined;
      library?.conversion?.trackPid(txn_id, sale);
    },
  });
  addDataElement('body end', `tw_script_${event}`, [txn_id, sale]);
  const query = { txn_id, p_id: 'Twitter', ...sale };
  const images = ['twitterAnalytics', 'twitterShort']
    .map((name) => parameters.getIcParameterValue(`thirdPartyHost.${name}`))
    .filter((imageHost) => !!imageHost)
    .map((imageHost) => ({ ...PIXEL, src: withQuery(`${imageHost}/i/adsct`, query) }));
  addNoscript('body end', { id: `tw_noscript_${event}` }, 'img', ...images);
}
