import { Component, inject } from '@angular/core';
import { Router, RouterLink, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../chrome/page/page';
import { AppNavigationRoutes } from '../../routing/named-routes';

/** Stands where a page will be. */
@Component({
  selector: 'qz-not-built-page',
  imports: [Page, RouterLink, TranslatePipe],
  templateUrl: './not-built-page.html',
  styleUrl: './not-built-page.css',
})
export class NotBuiltPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly isHome = inject(Router).url === this.home;
}

export const NotBuiltPageModule: Routes = [{ path: '', component: NotBuiltPage }];
