import { Component } from '@angular/core';
import { LanguageSelect } from '../language-select/language-select';

@Component({
  selector: 'qz-side-menu',
  imports: [LanguageSelect],
  template: `
    <qz-language-select />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--qz-space-4);
    }
  `,
})
export class SideMenu {}
