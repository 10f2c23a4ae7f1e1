import { ReplaySubject, type Observable, filter } from 'rxjs';
import { convertCurrency } from '../marketing-payloads';
import type { PartyClass } from '../outside-party';
import { addNoscript, addScript, command, pageGlobals, withQuery } from '../page-elements';

const GOOGLE_TAGS = {
  registration: ['gt_script_regis', 'gt_noscript_regis'],
  confirmed: ['gt_script_confirmregis', 'gt_noscript_confirmregis'],
  deposit: ['gt_script_deposit', 'gt_noscript_deposit'],
};

/** The tag managers, and the conversions that the campaigns count. */
export function GoogleTags<Base extends PartyClass>(base: Base) {
  return class extends base {
    private readonly gtmScriptLoaded$ = new ReplaySubject<boolean>(1);

    loadGoogleTagManager(): void {
      const needed = this.needed('googleTagManager');
      if (needed && this.parameters.isIcParameterOn('enableGoogleTag'))
        this.addTagManager(needed, 'head end', 'body end');
    }

    loadGoogleTags(): void {
      const needed = this.needed('googleTags');
      if (!needed) return;
      const [id, host] = needed;
      addScript(withQuery(`${host}/gtag/js`, { id }));
      const globals = pageGlobals();
      const layer = (globals['dataLayer'] ??= []) as unknown[];
      // The library knows its calls by their being an arguments object, which an arrow function lacks.
      globals['gtag'] = function () {
        // eslint-disable-next-line prefer-rest-params
        layer.push(arguments);
      };
      command('gtag', 'js', new Date());
      command('gtag', 'config', id);
    }

    loadAdditionalGoogleTags(): void {
      const needed = this.needed('additionalGoogleTags');
      if (!needed) return;
      this.addTagManager(needed, 'head start', 'body start');
      this.gtmScriptLoaded$.next(true);
    }

    loadGA4TagManager(): void {
      const needed = this.needed('ga4TagManager');
      if (needed) this.addTagManager(needed, 'head end', 'body end');
    }

    getGtmScriptLoadedAsObservable(): Observable<boolean> {
      return this.gtmScriptLoaded$.pipe(filter((loaded) => loaded));
    }

    loadGoogleTagRegistration(): void {
      this.conversion('gt_script_regis', 'registration');
    }

    loadGoogleTagConfirmedRegistration(): void {
      this.conversion('gt_script_confirmregis', 'confirmedRegistration');
    }

    loadGoogleTagRegistrationActivate(): void {
      this.conversion('gt_script_regis_activate', 'activation');
    }

    loadGoogleTagDeposit(_: unknown, value: number | string, transactionId: string, currency: string): void {
      this.conversion('gt_script_deposit', 'deposit', {
        value: String(value),
        currency: convertCurrency(currency),
        transaction_id: transactionId,
      });
    }

    removeGoogleTagRegistration(): void {
      this.removeWhen('googleTagsId', GOOGLE_TAGS.registration);
    }

    removeGoogleTagConfirmedRegistration(): void {
      this.removeWhen('googleTagsId', GOOGLE_TAGS.confirmed);
    }

    removeGoogleTagDeposit(): void {
      this.removeWhen('googleTagsId', GOOGLE_TAGS.deposit);
    }

    removeGoogleTags(): void {
      this.removeWhen('googleTagsId', [...Object.values(GOOGLE_TAGS).flat(), 'gt_script_regis_activate']);
    }

    private conversion(id: string, label: string, more: object = {}): void {
      const tag = this.property('googleTagsId');
      const send_to = `${tag}/${this.vendorSetting(`googleTags.${label}`)}`;
      if (tag) this.event(id, 'gtag', 'event', 'conversion', { send_to, ...more });
    }

    /** The tag manager's library reads the data layer; its frame serves browsers without scripts. */
    private addTagManager(
      [id, host]: readonly [string, string],
      library: 'head start' | 'head end',
      frame: 'body start' | 'body end',
    ): void {
      if (!addScript(withQuery(`${host}/gtm.js`, { id }), { place: library })) return;
      const layer = (pageGlobals()['dataLayer'] ??= []) as unknown[];
      layer.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
      const src = withQuery(`${host}/ns.html`, { id });
      addNoscript(frame, {}, 'iframe', { src, height: '0', width: '0', style: 'display:none' });
    }
  };
}
