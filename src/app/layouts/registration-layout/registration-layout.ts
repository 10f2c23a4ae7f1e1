import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular';

@Component({
  selector: 'qz-registration-layout',
  imports: [IonRouterOutlet],
  template: `
    <ion-router-outlet [swipeGesture]="false" />
  `,
})
export class RegistrationLayout {}
