import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router, RouterLink, type Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { NavTop } from '../../chrome/nav-top/nav-top';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Stands where a page will be. */
@Component({
  selector: 'qz-not-built-page',
  imports: [IonContent, IonHeader, NavTop, RouterLink, TranslatePipe],
  templateUrl: './not-built-page.html',
  styleUrl: './not-built-page.css',
})
export class NotBuiltPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly isHome = inject(Router).url === this.home;
  protected readonly viewType = toSignal(inject(ViewTypeService).getViewTypeAsObservable());
}

export const NotBuiltPageModule: Routes = [{ path: '', component: NotBuiltPage }];
