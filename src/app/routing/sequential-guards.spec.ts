import { inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ActivatedRouteSnapshot, CanActivateFn, RouterStateSnapshot } from '@angular/router';
import { of } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { sequentialGuards } from './sequential-guards';

describe('sequentialGuards', () => {
  const route = {} as ActivatedRouteSnapshot;
  const state = {} as RouterStateSnapshot;
  const ask = (...guards: CanActivateFn[]) =>
    TestBed.runInInjectionContext(() => sequentialGuards(guards)(route, state));

  it('allows the navigation if no guard rejects it', async () => {
    expect(await ask()).toBe(true);
    const last = vi.fn(() => true);
    expect(
      await ask(
        () => true,
        async () => true,
        () => of(true),
        last,
      ),
    ).toBe(true);
    expect(last).toHaveBeenCalledWith(route, state);
  });

  it('does not call the guards after the first rejection', async () => {
    const last = vi.fn(() => true);
    expect(await ask(async () => false, last)).toBe(false);
    expect(last).not.toHaveBeenCalled();
  });

  it('lets every guard use inject(), also after an asynchronous one', async () => {
    const guard = async () => !!inject(AppSettings);
    expect(await ask(guard, guard)).toBe(true);
  });
});
