import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Routes, RouterLink } from '@angular/router';
import { IonButtons, IonContent, IonHeader, IonMenuButton, IonTitle, IonToolbar } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Stands where a page will be. */
@Component({
  selector: 'qz-not-built-page',
  imports: [
    IonButtons,
    IonContent,
    IonHeader,
    IonMenuButton,
    IonTitle,
    IonToolbar,
    RouterLink,
    TranslatePipe,
  ],
  templateUrl: './not-built-page.html',
  styleUrl: './not-built-page.css',
})
export class NotBuiltPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = toSignal(inject(ViewTypeService).getViewTypeAsObservable());
}

export const NotBuiltPageModule: Routes = [{ path: '', component: NotBuiltPage }];
