import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it } from 'vitest';
import { GameplayService } from '../../games/gameplay-service';
import { GameTile } from './game-tile';

it.each<[number | undefined, boolean, string]>([
  [undefined, false, ''],
  [1, false, ''],
  [0.8, false, '-smaller'],
  [1.5, false, '-bigger'],
  [0.8, true, '-double'],
])('with scale %s and enlarged %s, sets the size class "%s" for skins', (scale, enlarged, size) => {
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: GameplayService, useValue: {} }],
  });
  TestBed.overrideComponent(GameTile, { set: { imports: [], template: '' } });
  const tile = TestBed.createComponent(GameTile);
  tile.componentRef.setInput('game', { casinoGame: {} });
  tile.componentRef.setInput('scaleFactor', scale);
  tile.componentRef.setInput('enlargeGame', enlarged);
  tile.detectChanges();
  expect((tile.nativeElement as Element).className).toBe(`casino--game--inner casino-game-qq-inner${size}`);
});
