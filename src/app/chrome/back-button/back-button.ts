import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { stepBack } from '../../core/device/step-back';

/** Returns to the previous page, or to `to` if the user opened this page directly, for example from a link. */
@Component({
  selector: 'qz-back-button',
  imports: [TranslatePipe],
  template: `
    <button
      type="button"
      class="qz-icon-button icon-arrow-left-w"
      [attr.aria-label]="'global.back' | translate"
      (click)="goBack()"
    ></button>
  `,
  styles: 'button { --icon-size: 32px }',
})
export class BackButton {
  readonly to = input.required<string>();
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly outlet = inject(IonRouterOutlet, { optional: true });

  protected async goBack(): Promise<void> {
    if (this.isBrowserBack()) {
      this.nav.setDirection('back', true, 'back');
      stepBack();
    } else if (!(await this.nav.pop())) await this.nav.navigateBack(this.to());
  }

  /**
   * Returns whether the browser's own history leads to the previous page. It is preferred because it also
   * restores the scroll position.
   */
  private isBrowserBack(): boolean {
    const navigation = this.router.lastSuccessfulNavigation();
    const isNewEntry = navigation?.trigger === 'imperative' && !navigation.extras.replaceUrl;
    return isNewEntry && !!navigation.previousNavigation && !!this.outlet?.canGoBack();
  }
}
