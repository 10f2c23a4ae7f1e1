import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular';

@Component({
  selector: 'qz-virutal-lobby-layout',
  imports: [IonRouterOutlet],
  template: `
    <ion-router-outlet [animated]="false" [swipeGesture]="false" />
  `,
})
export class VirutalLobbyLayout {}
