import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular';
import { NavTop } from '../../chrome/nav-top/nav-top';

@Component({
  selector: 'qz-virutal-lobby-layout',
  imports: [IonRouterOutlet, NavTop],
  template: `
    <qz-nav-top />
    <ion-router-outlet [animated]="false" [swipeGesture]="false" />
  `,
})
export class VirutalLobbyLayout {}
