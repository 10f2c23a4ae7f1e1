import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { IonApp, IonContent, provideIonicAngular } from '@ionic/angular';

/** The smallest possible app with Angular and Ionic, as a baseline for the client's startup. */
@Component({
  selector: 'qz-root',
  imports: [IonApp, IonContent],
  template: `
    <ion-app><ion-content>Empty</ion-content></ion-app>
  `,
})
class EmptyShell {}

void bootstrapApplication(EmptyShell, {
  providers: [provideRouter([]), provideIonicAngular({ mode: 'ios' })],
});
