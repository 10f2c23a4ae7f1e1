import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavTop } from '../../chrome/nav-top/nav-top';
import { LeftMenuResults } from '../../results/left-menu-results/left-menu-results';

/** The desktop's results: what narrows them on the left, the page beside it. */
@Component({
  selector: 'qz-results-layout',
  imports: [IonRouterOutlet, LeftMenuResults, NavTop],
  template: `
    <header><qz-nav-top /></header>
    <div class="columns">
      <aside><qz-left-menu-results /></aside>
      <ion-router-outlet [swipeGesture]="false" />
    </div>
  `,
  styles: `
    .columns {
      display: grid;
      grid-template-columns: 300px minmax(0, 1fr);
      gap: var(--qz-space-3);
      padding-inline-end: var(--qz-space-3);
    }
  `,
})
export class ResultsLayout {}
