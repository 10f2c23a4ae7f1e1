import { Component, input } from '@angular/core';

/** Short message from the operator to all users. */
@Component({
  selector: 'qz-site-info',
  template: '{{ infoMessageTranslation() }}',
  styles: `
    :host {
      display: block;
      padding: var(--qz-space-2) var(--qz-space-3) 0;
      color: var(--qz-text-soft);
      font-size: var(--qz-text-small);
    }
  `,
})
export class SiteInfo {
  readonly infoMessageTranslation = input.required<string>();
}
