import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { FirstScreen } from './first-screen';

it('waits for all lists, including one that opens when another has loaded', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: { navigated: true } }] });
  const screen = TestBed.inject(FirstScreen);
  const stood = vi.fn();
  const leaguesCame = screen.awaitList();
  void screen.stands().then(stood);
  TestBed.tick();
  await new Promise((resolve) => setTimeout(resolve));

  leaguesCame();
  const matchesCame = screen.awaitList();
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(stood).not.toHaveBeenCalled();
  matchesCame();
  await vi.waitFor(() => expect(stood).toHaveBeenCalled());
});
