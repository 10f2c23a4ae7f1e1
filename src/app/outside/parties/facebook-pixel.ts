import { convertCurrency, given } from '../marketing-payloads';
import type { PartyClass } from '../outside-party';
import {
  PIXEL,
  addNoscript,
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  withQuery,
} from '../page-elements';

const PIXEL_TAGS = [
  'fbp_script_reg_start',
  'fbp_script_reg_activate',
  'fbp_script_reg_finish',
  'fbp_script_deposit',
];

/** The pixel of the social network, and the steps that it counts. */
export function FacebookPixel<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadPixel(): void {
      const needed = this.needed('facebookPixel');
      if (!needed) return;
      const [id, host] = needed;
      defineCommandQueue('fbq', 'queue', 'callMethod', { loaded: true, version: '2.0' });
      pageGlobals()['_fbq'] ??= pageGlobals()['fbq'];
      const isNew = addScript(`${host}/en_US/fbevents.js`);
      command('fbq', 'init', id);
      command('fbq', 'track', 'PageView');
      const src = withQuery(`${this.outsideHost('facebookPixel')}/tr`, { id, ev: 'PageView', noscript: 1 });
      if (isNew) addNoscript('head end', {}, 'img', { ...PIXEL, src });
    }

    loadFBPixelRegistrationStart(): void {
      this.pixelEvent('fbp_script_reg_start', 'Lead');
    }

    loadFBPixelRegistrationActivate(): void {
      this.pixelEvent('fbp_script_reg_activate', 'AddToCart');
    }

    loadFBPixelFinish(): void {
      this.pixelEvent('fbp_script_reg_finish', 'InitiateCheckout');
    }

    loadFBPixelDeposit(value: number | string, currency?: string | null): void {
      this.pixelEvent(
        'fbp_script_deposit',
        'Purchase',
        given({ value, currency: currency && convertCurrency(currency) }),
      );
    }

    removeFBPixelTags(): void {
      this.removeWhen('ga4TagManager', PIXEL_TAGS);
    }

    updateFBPixelTagsForUrl(): void {
      this.atEveryNavigation(() => this.removeFBPixelTags());
    }

    private pixelEvent(id: string, name: string, data?: object): void {
      if (!this.property('ga4TagManager')) return;
      if (data) this.event(id, 'fbq', 'track', name, data);
      else this.event(id, 'fbq', 'track', name);
    }
  };
}
