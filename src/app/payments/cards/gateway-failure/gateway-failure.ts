import { Component, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';

/** Shown if a gateway's fields or page fail to load. The user can retry or choose another payment method. */
@Component({
  selector: 'qz-gateway-failure',
  imports: [Failure, RouterLink, TranslatePipe],
  template: `
    <qz-failure message="card_payment.unavailable" (retry)="retry.emit()" />
    <a class="qz-button" [routerLink]="menu">{{ 'card_payment.other_ways' | translate }}</a>
  `,
  styles: ':host { display: grid }',
})
export class GatewayFailure {
  readonly retry = output<void>();
  protected readonly menu = `/${AppNavigationRoutes.USER_PAYMENTS}`;
}
