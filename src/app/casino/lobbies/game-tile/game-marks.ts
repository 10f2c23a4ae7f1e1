import { Component, input } from '@angular/core';
import type { CasinoGame } from '../../games/casino-game';

/** What is special about a game, in the corners of its picture. */
@Component({
  selector: 'qz-game-marks',
  template: `
    @if (game().inTournament) {
      <span class="icon-casino-tournament"></span>
    }
    @if (game().newGame) {
      <span class="icon-casino-new"></span>
    }
    @if (game().favorite) {
      <span class="icon-casino-top"></span>
    }
    @if (game().hasCashback) {
      <span class="icon-casino-cashback apart"></span>
    }
  `,
  styleUrl: './game-marks.css',
  host: { 'aria-hidden': 'true' },
})
export class GameMarks {
  readonly game = input.required<CasinoGame>();
}
