import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { KeroWidgetService } from '../../flash-bets/kero-widget-service';

/** How long the widget stays hidden while the partner renders it step by step, in milliseconds. */
const RENDER_DELAY = 700;

/** The partner's flash bets on a match, shown on the match page. */
@Component({
  selector: 'qz-match-flash-bets',
  imports: [IonSpinner, TranslatePipe],
  template: `
    @if (!showKero()) {
      <ion-spinner [attr.aria-label]="'global.please_wait' | translate" />
    }
    <div #container [hidden]="!showKero()"></div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      justify-items: center;
      margin-block: var(--qz-space-2);
      overflow: hidden;
      border-radius: var(--qz-radius);
    }

    div {
      width: 100%;
    }
  `,
})
export class MatchFlashBets {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly showKero = signal(false);
  private readonly widget = inject(KeroWidgetService);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');

  constructor() {
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      this.widget.render(this.container().nativeElement, this.liveMatch(), false);
      const renderTimer = setTimeout(() => this.showKero.set(true), RENDER_DELAY);
      destroyRef.onDestroy(() => {
        clearTimeout(renderTimer);
        this.widget.cleanupPage();
      });
    });
  }
}
