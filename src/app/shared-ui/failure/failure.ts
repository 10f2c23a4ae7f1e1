import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyState } from '../empty-state/empty-state';

/** Says that something did not come, and lets the user ask for it again. */
@Component({
  selector: 'qz-failure',
  imports: [EmptyState, TranslatePipe],
  template: `
    <qz-empty-state
      [failed]="true"
      [message]="message() | translate"
      [action]="'global.try_again' | translate"
      (act)="retry.emit()"
    />
  `,
  styles: ':host { display: contents }',
})
export class Failure {
  readonly message = input<'global.error' | 'kero.unavailable' | 'offer.failed' | 'results.failed'>(
    'global.error',
  );
  readonly retry = output<void>();
}
