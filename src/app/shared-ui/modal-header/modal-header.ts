import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** The bar at the head of a dialog: what it is about, marks beside it, and the way out. */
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
