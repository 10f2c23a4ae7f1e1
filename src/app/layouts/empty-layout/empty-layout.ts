import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

@Component({
  selector: 'qz-empty-layout',
  imports: [IonRouterOutlet],
  template: `
    <ion-router-outlet [animated]="false" [swipeGesture]="false" />
  `,
})
export class EmptyLayout {}
