import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';

/** Leads back to where the user came from; whoever came from outside gets to `to`. */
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

  protected async goBack(): Promise<void> {
    if (!(await this.nav.pop())) await this.nav.navigateBack(this.to());
  }
}
