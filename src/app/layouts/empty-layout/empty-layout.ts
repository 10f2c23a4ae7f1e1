import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** Nothing but the page, for those who may see nothing else. */
@Component({
  selector: 'qz-empty-layout',
  imports: [IonRouterOutlet],
  template: `
    <div class="DESK-content--center">
      <ion-router-outlet [animated]="false" [swipeGesture]="false" />
    </div>
  `,
  // The shells are laid out in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class EmptyLayout {}
