import { Component, input } from '@angular/core';
import type { CasinoGame } from '../../games/casino-game';

/** Icons in the corners of a game's picture, for example for new games. */
@Component({
  selector: 'qz-game-marks',
  template: `
    @if (game().inTournament) {
      <span class="casino--game--tag-tournament icon-casino-tournament"></span>
    }
    @if (game().newGame) {
      <span class="casino--game--tag-new icon-casino-new"></span>
    }
    @if (game().favorite) {
      <span class="casino--game--tag-top icon-casino-top"></span>
    }
    @if (game().hasCashback) {
      <span class="casino--game--tag-cashback icon-casino-cashback"></span>
    }
  `,
  styleUrl: './game-marks.css',
  host: { class: 'casino--game--tags', 'aria-hidden': 'true' },
})
export class GameMarks {
  readonly game = input.required<CasinoGame>();
}
