import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** Layout without header and columns, for users who may not see the rest of the site. */
@Component({
  selector: 'qz-empty-layout',
  imports: [IonRouterOutlet],
  template: `
    <div class="DESK-content--center">
      <ion-router-outlet [animated]="false" [swipeGesture]="false" />
    </div>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class EmptyLayout {}
