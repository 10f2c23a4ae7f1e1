import { Directive, ElementRef, afterNextRender, inject } from '@angular/core';

/**
 * Calls a form's control what its model calls it: browsers and password managers know it again by that.
 * The form library puts a number before the name, which changes with every form that was open before.
 */
@Directive({ selector: 'input[formField]' })
export class ControlName {
  constructor() {
    const control = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
    afterNextRender({ write: () => (control.name = control.name.split('.').at(-1)!) });
  }
}
