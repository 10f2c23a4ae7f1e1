import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { expect, it, vi } from 'vitest';
import { FirstScreen } from './first-screen';

it('waits for all lists, including one that opens when another has loaded', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: Router, useValue: { navigated: true } }] });
  const screen = TestBed.inject(FirstScreen);
  const onShown = vi.fn();
  const removeLeagues = screen.addPendingList();
  void screen.whenShown().then(onShown);
  TestBed.tick();
  await new Promise((resolve) => setTimeout(resolve));

  removeLeagues();
  const removeMatches = screen.addPendingList();
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(onShown).not.toHaveBeenCalled();
  removeMatches();
  await vi.waitFor(() => expect(onShown).toHaveBeenCalled());
});
