import { Component } from '@angular/core';
import { NavTop } from '../../chrome/nav-top/nav-top';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

@Component({
  selector: 'qz-virutal-lobby-layout',
  imports: [IonRouterOutlet, NavTop],
  template: `
    <header><qz-nav-top /></header>
    <ion-router-outlet [animated]="false" [swipeGesture]="false" />
  `,
})
export class VirutalLobbyLayout {}
