import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Header of a dialog: title, projected content beside it, and close button. */
@Component({
  selector: 'qz-modal-header',
  imports: [TranslatePipe],
  template: `
    <h2>{{ title() }}</h2>
    <ng-content />
    <button
      type="button"
      class="icon-close"
      [attr.aria-label]="'global.close' | translate"
      (click)="closed.emit()"
    ></button>
  `,
  styleUrl: './modal-header.css',
})
export class ModalHeader {
  readonly title = input('');
  readonly closed = output<void>();
}
