import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';
import { LeftMenuLive } from '../left-menu/left-menu-live/left-menu-live';
import { SlipColumn } from '../slip-column/slip-column';

/** Layout of the live pages. */
@Component({
  selector: 'qz-live-layout',
  imports: [DesktopFrame, LeftMenuLive, SlipColumn],
  template: `
    <qz-desktop-frame rightColumnName="global.ticket">
      <qz-left-menu-live leftColumn />
      <qz-slip-column rightColumn />
    </qz-desktop-frame>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class LiveLayout {}
