import type { PartyClass } from '../outside-party';
import {
  PIXEL,
  addNoscript,
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  showData,
  withQuery,
} from '../page-elements';

const TWITTER_TAGS = [
  'tw_global_script',
  'tw_script_reg_finish',
  'tw_noscript_reg_finish',
  'tw_script_deposit',
  'tw_noscript_deposit',
];

/** The tag of the short-message network, and its conversions. */
export function Twitter<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadTwitter(): void {
      const needed = this.needed('twitter');
      if (!needed) return;
      const [id, host] = needed;
      defineCommandQueue('twq', 'queue', 'exe', { version: '1.1' });
      addScript(`${host}/uwt.js`, { place: 'body end' });
      command('twq', 'init', id);
      command('twq', 'track', 'PageView');
    }

    loadTwitterRegistrationFinish(): void {
      this.twitterConversion('reg_finish', 'registration', 0, 0);
    }

    loadTwitterDeposit(amount: number | string): void {
      this.twitterConversion('deposit', 'deposit', String(amount), 1);
    }

    removeTwitterTags(): void {
      this.removeWhen('twitterTagsId', TWITTER_TAGS);
    }

    updateTwitterTagsForUrl(): void {
      this.atEveryNavigation(() => this.removeTwitterTags());
    }

    private twitterConversion(
      event: string,
      setting: string,
      amount: string | number,
      quantity: number,
    ): void {
      const host = this.outsideHost('twitterConversions');
      if (!this.property('twitterTagsId') || !host) return;
      const txn_id = this.vendorSetting(`twitter.${setting}`);
      const sale = { tw_sale_amount: amount, tw_order_quantity: quantity };
      addScript(`${host}/oct.js`, {
        place: 'body end',
        attributes: { id: 'tw_global_script' },
        onLoad: () => {
          const { conversion } = (pageGlobals()['twttr'] ?? {}) as {
            conversion?: { trackPid(...v: unknown[]): void };
          };
          conversion?.trackPid(txn_id, sale);
        },
      });
      showData('body end', `tw_script_${event}`, [txn_id, sale]);
      const query = { txn_id, p_id: 'Twitter', ...sale };
      const images = ['twitterAnalytics', 'twitterShort']
        .map((party) => this.outsideHost(party))
        .filter((party) => !!party)
        .map((party) => ({ ...PIXEL, src: withQuery(`${party}/i/adsct`, query) }));
      addNoscript('body end', { id: `tw_noscript_${event}` }, 'img', ...images);
    }
  };
}
