import { Component, contentChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldControl } from './field-control';

/**
 * The frame of a form's text field: the control itself comes as content, and what is wrong with it stands
 * below. That is a translation key, or the platform's own words, which the lookup gives back as they are.
 */
@Component({
  selector: 'qz-text-field',
  imports: [TranslatePipe],
  template: `
    <ng-content />
    @if (control().message(); as message) {
      <!-- texts: form.* -->
      <small role="alert" [id]="control().messageId()">{{ message | translate }}</small>
    }
  `,
  styleUrl: './text-field.css',
})
export class TextField {
  protected readonly control = contentChild.required(FieldControl);
}
