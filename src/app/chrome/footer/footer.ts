import { Component } from '@angular/core';
import { LanguageSelect } from '../language-select/language-select';

@Component({
  selector: 'qz-footer',
  imports: [LanguageSelect],
  template: `
    <qz-language-select />
  `,
  styles: `
    :host {
      display: flex;
      justify-content: flex-end;
      padding: var(--qz-space-4) var(--qz-space-6);
      background: var(--qz-base);
      color: var(--qz-on-base);
    }
  `,
})
export class Footer {}
