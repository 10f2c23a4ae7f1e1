import { Directive, ElementRef, inject, output } from '@angular/core';

/** Checkbox that looks like a switch. A change takes effect at once, without sending a form. */
@Directive({
  selector: 'input[qzSwitch]',
  host: {
    type: 'checkbox',
    role: 'switch',
    class: 'qz-switch',
    '(change)': 'switched.emit(box.checked)',
  },
})
export class Switch {
  readonly switched = output<boolean>();
  protected readonly box: HTMLInputElement = inject(ElementRef).nativeElement;
}
