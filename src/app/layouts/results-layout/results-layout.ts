import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular';
import { NavTop } from '../../chrome/nav-top/nav-top';

@Component({
  selector: 'qz-results-layout',
  imports: [IonRouterOutlet, NavTop],
  template: `
    <qz-nav-top />
    <ion-router-outlet [swipeGesture]="false" />
  `,
})
export class ResultsLayout {}
