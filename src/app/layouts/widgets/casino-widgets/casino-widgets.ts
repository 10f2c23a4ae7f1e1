import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { FrameSourcePipe } from '../../../shared-ui/frame/frame-source-pipe';
import { WidgetsService } from '../widgets-service';

/** Widgets of external casinos, with their games and jackpots. */
@Component({
  selector: 'qz-casino-widgets',
  imports: [FrameSourcePipe, TranslatePipe],
  template: `
    @if (voriv(); as address) {
      <iframe
        class="voriv"
        scrolling="no"
        [src]="address | frameSource"
        [title]="'widget.casino' | translate"
      ></iframe>
    }
    @if (rocketman(); as address) {
      <iframe
        #frame
        id="rocketman-iframe"
        scrolling="no"
        [src]="address | frameSource"
        [title]="'widget.jackpots' | translate"
        (load)="widgets.onLoadRocketmanWidget(frame)"
      ></iframe>
    }
    @for (widget of alea(); track $index) {
      <div class="jackpot-widget-iframe-wrapper">
        <iframe
          class="jackpot-widget-iframe"
          scrolling="no"
          [src]="widget.widgetUrl | frameSource"
          [title]="'widget.jackpots' | translate"
        ></iframe>
        @if (widget.hrefUrl) {
          <a
            class="jackpot-widget-iframe-link"
            [href]="widget.hrefUrl"
            [attr.aria-label]="'widget.jackpots' | translate"
          ></a>
        }
      </div>
    }
  `,
  styleUrl: './casino-widgets.css',
})
export class CasinoWidgets {
  protected readonly widgets = inject(WidgetsService);
  protected readonly voriv = toSignal(this.widgets.getVorivWidgetChangesAsObservable());
  protected readonly rocketman = toSignal(this.widgets.getRocketmanWidgetChangesAsObserbable());
  protected readonly alea = computed(() => [this.alea1(), this.alea2()].filter((widget) => !!widget));
  private readonly alea1 = toSignal(this.widgets.getAleaWidget1AsObservable());
  private readonly alea2 = toSignal(this.widgets.getAleaWidget2AsObservable());
}
