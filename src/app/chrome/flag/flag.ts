import { Component, input } from '@angular/core';

/** The flag that users associate with a language. */
@Component({
  selector: 'qz-flag',
  template: '',
  styleUrl: './flag.css',
  host: { '[class]': "'icon-lang lang-flag-' + language()", 'aria-hidden': 'true' },
})
export class Flag {
  readonly language = input<string | null>();
}
