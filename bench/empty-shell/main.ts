import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { IonApp, IonContent, provideIonicAngular } from '@ionic/angular';

/** The least that the framework and the screen toolkit can show: what the start is measured against. */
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
