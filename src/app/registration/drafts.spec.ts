import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { ANA, BORIS, setUpSession } from '../../testing/session-fixture';
import type { IUserInfo } from '../core/user/user-info';
import { Drafts } from './drafts';

it('keeps the input for the next visit and the next login of the same user, but not for other users', () => {
  const { userInfo } = setUpSession();
  const drafts = TestBed.inject(Drafts);
  const visit = () => drafts.of('form', { city: '' });
  const logIn = (user: object | null) => userInfo.iUserInfoData.next(user as IUserInfo | null);

  visit().set({ city: 'Niš' });
  expect(visit()()).toEqual({ city: 'Niš' });
  for (const user of [ANA, BORIS, null]) {
    logIn(user);
    expect(visit()()).toEqual({ city: '' });
    visit().set({ city: 'Niš' });
    logIn(user && { ...user, registrationStatus: null });
    expect(visit()()).toEqual({ city: 'Niš' });
  }
  visit().set({ city: 'Bor' });
  logIn(ANA);
  expect(visit()()).toEqual({ city: 'Niš' });
});
