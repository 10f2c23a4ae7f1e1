import { Component, booleanAttribute, input } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { TranslatePipe } from '@ngx-translate/core';
import { NavTop } from '../../chrome/nav-top/nav-top';
import { NavTopDesktop } from '../../chrome/nav-top-desktop/nav-top-desktop';

/**
 * The head, the page and up to two columns beside it, which are given as `leftColumn` and `rightColumn`.
 * How they share out the page wrapper stands in `styles/desktop-pages.css`.
 */
@Component({
  selector: 'qz-desktop-frame',
  imports: [IonRouterOutlet, NavTop, NavTopDesktop, TranslatePipe],
  template: `
    <header class="DESK-nav-top">
      <button type="button" class="qz-skip" (click)="page.focus()">
        {{ 'global.skip_to_content' | translate }}
      </button>
      @if (rightColumnName() === 'global.ticket') {
        <button type="button" class="qz-skip" (click)="column.focus()">
          {{ 'global.skip_to_ticket' | translate }}
        </button>
      }
      <qz-nav-top><qz-nav-top-desktop /></qz-nav-top>
    </header>
    <div class="DESK-content">
      <div class="DESK-content--inner">
        <aside class="DESK-content--left" [attr.aria-label]="'global.menu' | translate">
          <ng-content select="[leftColumn]" />
        </aside>
        <div #page class="DESK-content--center" tabindex="-1" [style.min-height]="minHeight()">
          <ion-router-outlet [animated]="animated()" [swipeGesture]="false" />
        </div>
        <aside
          #column
          class="DESK-content--right"
          tabindex="-1"
          [attr.aria-label]="rightColumnName() | translate"
        >
          <ng-content select="[rightColumn]" />
        </aside>
      </div>
    </div>
  `,
  styleUrl: './desktop-frame.css',
})
export class DesktopFrame {
  readonly animated = input(false, { transform: booleanAttribute });
  /** What screen readers call it; the left one is the menu everywhere. */
  readonly rightColumnName = input<'banner.name' | 'global.ticket' | 'profile.popup'>();
  /** Of the page, for one that knows its height better than its content does. */
  readonly minHeight = input<string | null>(null);
}
