import { Component, ViewEncapsulation, booleanAttribute, contentChild, input } from '@angular/core';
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
        } @else if (control().isRight()) {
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
  /** Stays in the field, above what is typed; without one the control has an `aria-label`. */
  readonly label = input<string>();
  /** The currency of a sum, which is the loudest thing where money moves. */
  readonly unit = input<string | null>();
  /** How it is right, as long as nothing is wrong. */
  readonly hint = input<string>();
  /** Says with a mark, too, whether it is right: for the fields of a long form. */
  readonly marked = input(false, { transform: booleanAttribute });

  protected readonly control = contentChild.required(FieldControl);
}
