import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** The pages of the user's account. */
@Component({
  selector: 'qz-profile-layout',
  imports: [DesktopFrame],
  template: `
    <qz-desktop-frame />
  `,
  // The shells are laid out in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class ProfileLayout {}
