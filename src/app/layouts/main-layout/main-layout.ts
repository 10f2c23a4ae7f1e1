import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';
import { LeftMenuPrematch } from '../left-menu/left-menu-prematch/left-menu-prematch';
import { SideBanners } from '../side-banners/side-banners';
import { SlipColumn } from '../slip-column/slip-column';

/** Layout of the pre-match offer and most other pages: offer menu on the left, bet slip on the right. */
@Component({
  selector: 'qz-main-layout',
  imports: [DesktopFrame, LeftMenuPrematch, SideBanners, SlipColumn],
  template: `
    <qz-desktop-frame rightColumnName="global.ticket">
      <qz-left-menu-prematch leftColumn />
      <qz-side-banners leftColumn side="left" />
      <qz-slip-column rightColumn coversBanner />
    </qz-desktop-frame>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class MainLayout {}
