import { Component, booleanAttribute, input } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { TranslatePipe } from '@ngx-translate/core';
import { NavTop } from '../../chrome/nav-top/nav-top';
import { NavTopDesktop } from '../../chrome/nav-top-desktop/nav-top-desktop';

/**
 * Frame of a desktop layout: header, page and up to two columns, projected as `leftColumn` and `rightColumn`.
 * The grid is defined in `styles/desktop-pages.css`.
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
  styles: ':host { display: contents; }',
})
export class DesktopFrame {
  readonly animated = input(false, { transform: booleanAttribute });
  /** Text key of the right column's name for screen readers. The left column is always the menu. */
  readonly rightColumnName = input<'banner.name' | 'global.ticket' | 'profile.popup'>();
  /** Minimum height of the page, for pages that know their height before their content is loaded. */
  readonly minHeight = input<string | null>(null);
}
