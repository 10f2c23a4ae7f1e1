/*
 * Tests the favourites service against a storage that a case can fill first, checking both what
 * the service returns and the exact text it writes back. The helpers build on each other: one
 * fills the storage and creates the service, the next also starts the loading and waits until the
 * match favourites are ready. The clock is set to a given day, because the removal of old days and
 * the ids requested for the offer depend on today.
 */
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { offerBackend } from '../../../testing/offer-providers';
import { Storage } from '../../core/session/storage';
import { dayOf } from '../../core/texts/day-of';
import { FavoriteService } from './favorite-service';

describe('FavoriteService', () => {
  let storage: Storage;

  /** Noon on 19 December 2026 in the device's time zone. */
  beforeEach(() => vi.setSystemTime(new Date(2026, 11, 19, 12)));
  afterEach(() => vi.useRealTimers());

  const serviceWith = async (stored: Record<string, unknown>, icParams: Record<string, unknown> = {}) => {
    offerBackend(icParams);
    storage = TestBed.inject(Storage);
    for (const [key, value] of Object.entries(stored)) await storage.set(key, value);
    return TestBed.inject(FavoriteService);
  };
  // Waits for the match favourites only; the other kinds load in parallel.
  const createInitialized = async (...given: Parameters<typeof serviceWith>) => {
    const favorites = await serviceWith(...given);
    favorites.initFavorites();
    await vi.waitFor(() => expect(isReady(favorites)).toBe(true));
    return favorites;
  };
  // The observable replays its current value on subscription, so the callback has run before
  // `ready` is returned.
  const isReady = (favorites: FavoriteService) => {
    let ready = false;
    favorites.getMatchFavoritesReadyAsObservable().subscribe((now) => (ready = now));
    return ready;
  };

  const days = ['2026-12-15', '2026-12-16', '2026-12-17', '2026-12-19', '2026-12-20'];
  const token = (kept: readonly string[]) => kept.map((day) => `#${day};1`).join('');

  // A day goes once it is at least the given number of days old: with 4, 15 December goes and 16
  // December stays. With 0, even today goes. Values that aren't a number fall back to 3 days,
  // which removes the 15th and 16th.
  it.each([
    [undefined, 2],
    ['', 2],
    ['soon', 2],
    ['4', 1],
    ['0', 4],
    ['999999999', 0],
  ])(
    'with "%s" days to keep, removes the oldest %i days and stores the result',
    async (vudo2FavoriteStorageTTL, dropped) => {
      const icParams = vudo2FavoriteStorageTTL === undefined ? {} : { vudo2FavoriteStorageTTL };
      const favorites = await createInitialized({ 'm-fav': token(days) }, icParams);
      expect([...favorites.matchFavoriteMap.keys()]).toEqual(days.slice(dropped));
      expect(await storage.get('m-fav')).toBe(token(days.slice(dropped)));
    },
  );

  it('applies changes made before the stored favourites were loaded to the loaded ones', async () => {
    const favorites = await serviceWith({ 'm-fav': '#2026-12-19;1;2', 's-fav': ['S', 'B'] });
    favorites.addOrRemoveMatchFavorite('2026-12-19', 2);
    favorites.addOrRemoveMatchFavorite('2026-12-20', 3);
    favorites.addOrRemoveSportFavorite('T');
    expect([...favorites.sportFavoriteSet]).toEqual(['T']);
    expect(await storage.get('s-fav')).toEqual(['S', 'B']);

    favorites.initFavorites();
    // The storage is read asynchronously, so this edit still arrives before the loaded favourites
    // and has to be queued with the earlier ones.
    favorites.addOrRemoveMatchFavorite('2026-12-20', 4);
    await vi.waitFor(() => expect(isReady(favorites)).toBe(true));
    // Replayed on the stored ids, the toggle of 2 removes it, although it added 2 to the still
    // empty map before loading.
    expect(await storage.get('m-fav')).toBe('#2026-12-19;1#2026-12-20;3;4');
    expect(await storage.get('s-fav')).toEqual(['S', 'B', 'T']);
  });

  it('updates a computed() when the stored favourites are loaded, and on every change', async () => {
    const favorites = await serviceWith({ 'pm-g-fav': '#S;7' });
    const isPinned = computed(() => favorites.isPMGroupFav('S', 7));
    expect(isPinned()).toBe(false);
    favorites.initFavorites();
    await vi.waitFor(() => expect(isPinned()).toBe(true));
    favorites.addOrRemovePMGroupFavorite('S', 7);
    expect(isPinned()).toBe(false);
  });

  it('stores every change at once; removes a day without matches, but keeps a sport without groups', async () => {
    const favorites = await createInitialized({});
    let changes = 0;
    favorites.getMatchFavSizeChange().subscribe(() => changes++);
    favorites.addOrRemoveMatchFavorite('2026-12-19', 1);
    expect(await storage.get('m-fav')).toBe('#2026-12-19;1');
    // The id is compared as text, so '1' removes the match that was added as 1.
    favorites.addOrRemoveMatchFavorite('2026-12-19', '1');
    expect(await storage.get('m-fav')).toBe('');
    expect([changes, favorites.getFavoriteMapSize()]).toEqual([2, 0]);

    favorites.addOrRemovePMGroupFavorite('S', 7);
    expect(favorites.isPMGroupFav('S', '7')).toBe(true);
    favorites.addOrRemovePMGroupFavorite('S', 7);
    expect(await storage.get('pm-g-fav')).toBe('#S');
  });

  it('stores a match under its day and type, and removes it again', async () => {
    const favorites = await createInitialized({});
    const kickOffTime = new Date(2026, 11, 19, 20).getTime();
    const match = { id: 123, kickOffTime, sport: 'S', leagueGroupId: 45, leagueId: 678 };
    favorites.addOrRemoveMatchByTypeFavorite(match, false);
    favorites.addOrRemoveLiveMatchByTypeFavorite({ ...match, leagueGroupId: null });
    const live = `:L{123,${kickOffTime},S,null,678}`;
    expect(await storage.get('matches-by-type-fav')).toBe(
      `#2026-12-19:PM{123,${kickOffTime},S,45,678}${live}`,
    );
    favorites.addOrRemoveMatchByTypeFavorite(match, false);
    expect(await storage.get('matches-by-type-fav')).toBe(`#2026-12-19${live}`);
    // Only the id within its day and type counts, so this removes the live entry although it was
    // stored with a null league group.
    favorites.addOrRemoveLiveMatchByTypeFavorite(match);
    expect(await storage.get('matches-by-type-fav')).toBe('');
  });

  it('requests the offer only for the matches of today and later', async () => {
    const favorites = await createInitialized({ 'm-fav': '#2026-12-18;1#2026-12-19;2#2026-12-20;3' });
    // The match of the 18th is within the 3 days kept, so it remains a favourite but isn't
    // requested.
    expect(favorites.getFavoritePMIdsForOffer()).toEqual([2, 3]);
    expect(favorites.getFavoritePMIds()).toEqual(new Set([1, 2, 3]));
    // Days are compared as text, which needs the zero padding; the day is the local one, even a
    // minute before midnight.
    expect(dayOf(new Date(2026, 0, 5, 23, 59).getTime())).toBe('2026-01-05');
  });
});
