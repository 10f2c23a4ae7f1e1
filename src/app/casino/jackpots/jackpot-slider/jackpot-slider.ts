import { CUSTOM_ELEMENTS_SCHEMA, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { startCarousel } from '../../../shared-ui/start-carousel';
import { ViewInit } from '../../../shared-ui/view-init';
import { JackpotService } from '../jackpot-service';
import { ScheduledJackpot } from '../scheduled-jackpot/scheduled-jackpot';

/** Carousel of the scheduled jackpot and its last win. Between two runs, it shows only the win. */
@Component({
  selector: 'qz-jackpot-slider',
  imports: [CurrencyFormatPipe, ScheduledJackpot, ViewInit],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    @if (jackpot(); as running) {
      <swiper-container #carousel init="false" (qzViewInit)="start(carousel, { loop: false })">
        @if (running.status === 0 || !winner()) {
          <swiper-slide [class]="slideClass()">
            <qz-scheduled-jackpot [jackpotStatus]="running" />
          </swiper-slide>
        }
        @if (winner(); as won) {
          <swiper-slide class="winner" [class]="slideClass()">
            <span class="icon-cup" aria-hidden="true"></span>
            <span>JACKPOT</span>
            <strong>{{ won.amount | currencyFormat }}</strong>
          </swiper-slide>
        }
      </swiper-container>
    }
  `,
  styleUrl: './jackpot-slider.css',
})
export class JackpotSlider {
  protected readonly start = startCarousel;
  protected readonly slideClass = computed(() => (this.viewType() === 'MOBILE' ? 'mobile' : 'desktop'));
  protected readonly jackpot = computed(() => this.scheduled()?.data);
  protected readonly winner = computed(() => {
    this.winEvent();
    return this.jackpots.winningJackpotMap.get(Number(this.jackpot()?.jackpotConfigId))?.data;
  });

  private readonly viewType = inject(ViewTypeService).viewType;
  private readonly jackpots = inject(JackpotService);
  private readonly scheduled = toSignal(this.jackpots.getScheduledJackpotSubject());
  private readonly winEvent = toSignal(
    this.jackpots.getWiningJackpotSubject().pipe(filter(({ type }) => type === 'SCHEDULED')),
  );
}
