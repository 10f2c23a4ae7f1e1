import { Component } from '@angular/core';
import { DesktopFrame } from '../desktop-frame/desktop-frame';
import { SideBanners } from '../side-banners/side-banners';
import { CasinoWidgets } from '../widgets/casino-widgets/casino-widgets';

/** Layout of the virtual games: no bet slip, but banners on both sides and the casino widgets. */
@Component({
  selector: 'qz-virutal-lobby-layout',
  imports: [CasinoWidgets, DesktopFrame, SideBanners],
  template: `
    <qz-desktop-frame rightColumnName="banner.name">
      <qz-side-banners leftColumn side="left" />
      <qz-side-banners rightColumn side="right" />
      <qz-casino-widgets rightColumn />
    </qz-desktop-frame>
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class VirutalLobbyLayout {}
