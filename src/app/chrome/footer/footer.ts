import { NgTemplateOutlet } from '@angular/common';
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { map } from 'rxjs';
import { GoogleAnalyticsService } from '../../analytics/google-analytics-service';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { AppSettings } from '../../core/settings/app-settings';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { addressInLanguage } from '../../core/texts/address-in-language';
import { TranslationsService } from '../../core/texts/translations-service';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { type PaymentLogo, PaymentLogos } from '../../shared-ui/payment-logos/payment-logos';
import { LanguageSelect } from '../language-select/language-select';
import { TimeClock } from '../time-clock/time-clock';
import { ToggleTheme } from '../toggle-theme/toggle-theme';
import { COMPANY_LINKS, type FooterLink, MAIN_LINKS, SERVICE_LINKS, SOCIAL_LINKS } from './footer-links';
import { ALL_SECURE, PROVIDER_BRANDS, type ProviderBrand, cardBrands } from './payment-brands';

/**
 * Footer of the desktop pages. On phones it is only below the card payment form, and shows only card logos.
 */
@Component({
  selector: 'qz-footer',
  imports: [LanguageSelect, NgTemplateOutlet, PaymentLogos, TimeClock, ToggleTheme, TranslatePipe],
  templateUrl: './footer.html',
  styleUrl: './footer.css',
})
export class Footer {
  private readonly parameters = inject(ParameterUtils);
  private readonly nav = inject(NavController);
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly analytics = inject(GoogleAnalyticsService);

  /** Read once, because the footer doesn't change while it is on screen. */
  protected readonly instanceCode = inject(AppSettings).properties?.instanceCode;
  protected readonly mainLinks = this.visibleLinks(MAIN_LINKS);
  protected readonly secondaryLinks = [SERVICE_LINKS, COMPANY_LINKS].map((links) => this.visibleLinks(links));
  protected readonly socialLinks = SOCIAL_LINKS.map((social) => ({
    ...social,
    address: this.parameters.getIcParameterValue(social.link),
  })).filter(({ address }) => address);
  protected readonly ban18 = this.parameters.getIcParameterValue('menuLinks.ban18');
  protected readonly telephone = this.parameters.getIcParameterValue('externalLinks.telephone');
  private readonly cardBrandTokens = this.parameters.getIcParameterValue('cardBrandTokens');
  protected readonly cards = cardBrands(this.cardBrandTokens, 'card');
  protected readonly programs = cardBrands(this.cardBrandTokens, 'program');
  protected readonly providers = this.enabled(PROVIDER_BRANDS);
  /** Phones show this logo only together with those of the cards. */
  protected readonly allSecure = this.cardBrandTokens ? this.enabled([ALL_SECURE]) : [];

  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly disclaimer = toSignal(
    this.translations
      .isDisclaimerTranslationsReady()
      .pipe(map(() => this.translations.getDisclaimerTranslation(this.translate.getCurrentLang() ?? ''))),
  );

  /** Gives the text key a type, which the check of the language files needs. The template's entry has none. */
  protected textOf(link: FooterLink): FooterLink['text'] {
    return link.text;
  }

  protected open({ route, link, languageParameter }: FooterLink): void {
    if (route) void this.nav.navigateForward(`/${AppNavigationRoutes[route]}`);
    else this.openExternalLinkInModal(this.parameters.getIcParameterValue(link!), languageParameter);
  }

  protected openExternalLinkInModal(
    link: string | null | undefined,
    languageParameter?: 'lang' | 'locale',
  ): void {
    if (!link) return;
    const address = addressInLanguage(link, this.translate.getCurrentLang() ?? '', languageParameter);
    void this.browser.openExternalLinkInModal(address);
  }

  protected openSocialLink(event: Event, address: string | null | undefined): void {
    event.preventDefault();
    if (address) this.browser.openExternalLinkInDefaultBrowser(address);
  }

  protected handlePhoneClick(): void {
    if (this.telephone) this.analytics.sendPhoneEvent(this.telephone);
  }

  private visibleLinks(links: readonly FooterLink[]): FooterLink[] {
    return links.filter(({ link, needs = link ? [link] : [], switchedBy }) => {
      const isOn = !switchedBy || this.parameters.isIcParameterOn(switchedBy);
      return isOn && needs.every((name) => this.parameters.getIcParameterValue(name));
    });
  }

  private enabled(brands: readonly ProviderBrand[]): PaymentLogo[] {
    return brands
      .filter(({ edition, switchedBy }) =>
        switchedBy ? this.parameters.isParameterOn(switchedBy) : edition === this.instanceCode,
      )
      .map(({ name, classes, site }) => ({
        name,
        classes,
        link: site && this.parameters.getIcParameterValue(site),
      }));
  }
}
