import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** Layout of the registration, password and verification pages, without side columns. */
@Component({
  selector: 'qz-registration-layout',
  imports: [DesktopFrame],
  template: `
    <qz-desktop-frame animated />
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class RegistrationLayout {}
