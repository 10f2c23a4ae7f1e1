import { Component, type ElementRef, effect, inject, untracked, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { ExternalContentSpinner } from '../../../shared-ui/external-content-spinner/external-content-spinner';
import { KeroService } from '../kero-service';
import { KeroWidgetService } from '../kero-widget-service';

/** The partner's widget on a whole page. Opens the match in the address, if there is one. */
@Component({
  selector: 'qz-kero-sports',
  imports: [ExternalContentSpinner],
  template: `
    <div #container class="widget-container"></div>
    <qz-external-content-spinner message="kero.unavailable" (retry)="kero.loadWidgetScript()" />
  `,
  styleUrl: './kero-sports.css',
})
export class KeroSports {
  protected readonly kero = inject(KeroService);

  private readonly widget = inject(KeroWidgetService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly matchCode = Number(inject(ActivatedRoute).snapshot.paramMap.get('externalId'));

  constructor() {
    // If the page is opened directly, the live offer isn't loaded yet, and it arrives in parts.
    const opening = effect(() => {
      const match = this.live.getLiveHeader(this.matchCode);
      if (this.matchCode && !match && !this.live.isLiveOfferComplete()) return;
      opening.destroy();
      untracked(() => this.widget.render(this.container().nativeElement, match));
    });
  }
}
