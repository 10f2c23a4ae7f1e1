import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular';

@Component({
  selector: 'qz-results-layout',
  imports: [IonRouterOutlet],
  template: `
    <ion-router-outlet [swipeGesture]="false" />
  `,
})
export class ResultsLayout {}
