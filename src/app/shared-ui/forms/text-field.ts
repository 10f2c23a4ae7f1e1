import { Component, ViewEncapsulation, booleanAttribute, contentChild, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldControl } from './field-control';

/**
 * Frame of a form's text field, with its label and error message. The control itself is projected as content.
 * The message is a translation key, or text from the platform, which the translation returns unchanged.
 */
@Component({
  selector: 'qz-text-field',
  imports: [TranslatePipe],
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- it comes as content -->
    <label [class.labelled]="label()" [class.sum]="unit()">
      @if (label()) {
        <span class="name" [id]="control().labelId()">{{ label() }}</span>
      }
      <span class="box">
        <ng-content />
        @if (unit()) {
          <small>{{ unit() }}</small>
        }
      </span>
      @if (marked()) {
        @if (control().message()) {
          <span class="mark icon-wrong"></span>
        } @else if (control().isFilledAndValid()) {
          <span class="mark icon-right"></span>
        }
      }
    </label>
    @if (control().message(); as message) {
      <!-- texts: form.* -->
      <small class="fault" role="alert" [id]="control().messageId()">{{ message | translate }}</small>
    } @else if (hint()) {
      <small class="hint" [id]="control().messageId()">{{ hint() }}</small>
    }
  `,
  styleUrl: './text-field.css',
  encapsulation: ViewEncapsulation.None,
})
export class TextField {
  /** Stays visible above the typed text. Without a label, the control needs an `aria-label`. */
  readonly label = input<string>();
  /** Currency of an amount. If set, the amount is shown in large type. */
  readonly unit = input<string | null>();
  /** Shown as long as there is no error message. */
  readonly hint = input<string>();
  /** If set, an icon also shows whether the value is valid. For long forms. */
  readonly marked = input(false, { transform: booleanAttribute });

  protected readonly control = contentChild.required(FieldControl);
}
