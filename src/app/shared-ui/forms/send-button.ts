import { Component, effect, inject, input, signal } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';

/** Maximum time between the two taps of a double tap, in ms. */
const DOUBLE_TAP_TIME = 300;

/** Submit button of the surrounding form. Disabled and busy until the form's `action` has finished or failed. */
@Component({
  selector: 'qz-send-button',
  imports: [IonSpinner, TranslatePipe],
  template: `
    <button
      type="submit"
      class="qz-button qz-main-button qz-wide-button"
      [disabled]="disabled() || isBusy() || wasBusy()"
      [attr.aria-busy]="isBusy()"
    >
      @if (isBusy()) {
        <ion-spinner name="dots" [attr.aria-label]="'global.please_wait' | translate" />
      } @else {
        <ng-content />
      }
    </button>
  `,
  styles: `
    :host {
      display: grid;
    }
  `,
})
export class SendButton {
  /** Set while the form can't be sent yet. */
  readonly disabled = input(false);
  /** Set while the request of another, related form is pending. */
  readonly sending = input(false);

  private readonly root = inject<FormRoot<unknown>>(FormRoot);
  protected readonly isBusy = () => this.sending() || this.root.fieldTree()().submitting();
  /**
   * Set until shortly after the form was sent. The action often ends when the user closes a message, and a double
   * tap or a second Enter on its "OK" must not send the form again.
   */
  protected readonly wasBusy = signal(false);

  constructor() {
    effect((onCleanup) => {
      if (!this.isBusy()) return;
      this.wasBusy.set(true);
      onCleanup(() => setTimeout(() => this.wasBusy.set(false), DOUBLE_TAP_TIME));
    });
  }
}
