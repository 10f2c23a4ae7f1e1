import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** The way into an account, with nothing beside it. */
@Component({
  selector: 'qz-registration-layout',
  imports: [DesktopFrame],
  template: `
    <qz-desktop-frame animated />
  `,
  // The shells are laid out in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class RegistrationLayout {}
