import { DOCUMENT, DestroyRef, Directive, ElementRef, type OnInit, inject } from '@angular/core';
import { AppSettings } from '../../core/settings/app-settings';
import { ViewTypeService } from '../../core/view-type/view-type-service';

/** In ms. Ionic adds the shadow root only when it initialises an element. */
const SHADOW_ROOT_RETRY = 100;

/** Adds the thin scroll bars of the desktop to the scrollable content of a page. */
@Directive({ selector: '[qzScrollbarDesign]' })
export class ScrollbarDesign implements OnInit {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly document = inject(DOCUMENT);
  private readonly settings = inject(AppSettings);
  private readonly viewType = inject(ViewTypeService);
  private retry: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.retry));
  }

  ngOnInit(): void {
    if (!this.viewType.isViewTypeDesktop() || this.host.localName !== 'ion-content') return;
    if (!this.host.shadowRoot) {
      this.retry = setTimeout(() => this.ngOnInit(), SHADOW_ROOT_RETRY);
      return;
    }
    const style = this.document.createElement('style');
    style.textContent = this.settings.scrollCustomStyle;
    this.host.shadowRoot.append(style);
  }
}
