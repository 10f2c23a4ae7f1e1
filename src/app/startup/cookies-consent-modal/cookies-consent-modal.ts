import { Component, DOCUMENT, DestroyRef, ElementRef, inject, output } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { InAppBrowserService } from '../../core/device/in-app-browser-service';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { addressInLanguage } from '../../core/texts/address-in-language';
import { storeConsent } from '../../third-party/cookie-consent';

/** Asks the user to accept cookies. Stays above the page until they do. */
@Component({
  selector: 'qz-cookies-consent-modal',
  imports: [TranslatePipe],
  templateUrl: './cookies-consent-modal.html',
  styleUrl: './cookies-consent-modal.css',
  host: { '(focusin)': 'remember($event)' },
})
export class CookiesConsentModal {
  readonly closeModal$ = output<void>();

  protected readonly policyLink = inject(ParameterUtils).getIcParameterValue('externalLinks.cookiesPolicy');
  private readonly browser = inject(InAppBrowserService);
  private readonly translate = inject(TranslateService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private previousFocus: HTMLElement | null = null;

  constructor() {
    // On phones, pages end above this card. Otherwise it would cover the controls of a game or the send button
    // of a form.
    const { documentElement, defaultView } = inject(DOCUMENT);
    const size = new ResizeObserver(() => {
      const room = defaultView!.innerHeight - this.host.getBoundingClientRect().top;
      documentElement.style.setProperty('--qz-consent', `${room}px`);
    });
    size.observe(this.host);
    inject(DestroyRef).onDestroy(() => {
      size.disconnect();
      documentElement.style.removeProperty('--qz-consent');
    });
  }

  protected openPolicy(): void {
    const language = this.translate.getCurrentLang() ?? '';
    void this.browser.openExternalLinkInModal(addressInLanguage(this.policyLink ?? '', language));
  }

  /** Remembers the focused element of the page, which gets the focus back after the answer. */
  protected remember({ relatedTarget }: FocusEvent): void {
    const element = relatedTarget as HTMLElement | null;
    if (!this.host.contains(element)) this.previousFocus = element;
  }

  protected doConsent(): void {
    try {
      storeConsent(localStorage, new Date());
    } catch (error) {
      console.warn('Could not store the cookie consent:', error);
    }
    this.previousFocus?.focus();
    this.closeModal$.emit();
  }
}
