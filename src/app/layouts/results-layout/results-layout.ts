import { Component } from '@angular/core';
import { LeftMenuResults } from '../../results/left-menu-results/left-menu-results';
import { DesktopFrame } from '../desktop-frame/desktop-frame';
import { SideBanners } from '../side-banners/side-banners';
import { SlipColumn } from '../slip-column/slip-column';

/** Layout of the results of past matches, with their filters on the left. */
@Component({
  selector: 'qz-results-layout',
  imports: [DesktopFrame, LeftMenuResults, SideBanners, SlipColumn],
  template: `
    <qz-desktop-frame animated rightColumnName="global.ticket">
      <qz-left-menu-results leftColumn />
      <qz-side-banners leftColumn side="left" />
      <qz-slip-column rightColumn />
    </qz-desktop-frame>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class ResultsLayout {}
