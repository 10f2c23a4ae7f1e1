import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { LiveMessageProcessorService } from '../../../offer-data/live/live-message-processor-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { KeroService } from '../kero-service';
import { KeroWidgetService } from '../kero-widget-service';

/** How long the partner may take before the user is told that something is wrong. */
const PATIENCE = 10_000;

/** The partner's widget over the whole page, with the match of the address when it names one. */
@Component({
  selector: 'qz-kero-sports',
  imports: [Failure, IonSpinner, TranslatePipe],
  template: `
    <div #place class="place"></div>
    <div class="waiting">
      @if (isLate()) {
        <qz-failure message="kero.unavailable" (retry)="tryAgain()" />
      } @else {
        <ion-spinner [attr.aria-label]="'global.please_wait' | translate" />
      }
    </div>
  `,
  styleUrl: './kero-sports.css',
})
export class KeroSports {
  protected readonly isLate = signal(false);

  private readonly kero = inject(KeroService);
  private readonly widget = inject(KeroWidgetService);
  private readonly live = inject(LiveMessageProcessorService);
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');
  private readonly matchCode = Number(inject(ActivatedRoute).snapshot.paramMap.get('externalId'));
  private patience?: ReturnType<typeof setTimeout>;

  constructor() {
    // A page that is opened by its address is there before the live offer, which comes in parts.
    const opening = effect(() => {
      const match = this.live.getLiveHeader(this.matchCode);
      if (this.matchCode && !match && !this.live.isLiveOfferComplete()) return;
      opening.destroy();
      untracked(() => this.widget.render(this.place().nativeElement, match));
    });
    afterNextRender(() => this.wait());
    inject(DestroyRef).onDestroy(() => clearTimeout(this.patience));
  }

  protected tryAgain(): void {
    this.kero.loadWidgetScript();
    this.wait();
  }

  private wait(): void {
    this.isLate.set(false);
    this.patience = setTimeout(() => this.isLate.set(true), PATIENCE);
  }
}
