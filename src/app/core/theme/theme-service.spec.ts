/*
 * Checks which theme is chosen at the start and how switching changes the body's classes, the
 * stored index and the published one. `themeWith` prepares the color scheme and the settings
 * before it injects the service, which reads the theme names when it is created. The body is
 * shared by the tests, so its class is set before and cleared after each one.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { ThemeService } from './theme-service';

describe('ThemeService', () => {
  const themeWith = (icParams: Record<string, string>, prefersDark = false) => {
    vi.stubGlobal('matchMedia', () => ({ matches: prefersDark }));
    TestBed.inject(AppSettings).icParams = icParams;
    return TestBed.inject(ThemeService);
  };
  const both = { vudo2FacePrimary: 'kor-light', vudo2FaceSecondary: 'kor-dark' };

  // A class that belongs to no theme shows whether a switch leaves other classes alone.
  beforeEach(() => (document.body.className = 'other'));
  afterEach(() => (document.body.className = ''));

  // A stored "0" or "1" wins over the color scheme. "NaN", "-1" and an empty text aren't whole
  // numbers from 0 up, so the scheme decides.
  it.each([
    [null, true, 1],
    [null, false, 0],
    ['1', false, 1],
    ['0', true, 0],
    ['NaN', false, 0],
    ['-1', true, 1],
    ['', true, 1],
  ])('with "%s" stored and dark preferred: %s, starts with theme %d', (stored, prefersDark, index) => {
    if (stored !== null) localStorage.setItem('selectedTheme', stored);
    const theme = themeWith(both, prefersDark);
    theme.initialize();
    expect(theme.getSelectedThemeIndex()).toBe(index);
    expect(localStorage.getItem('selectedTheme')).toBe(String(index));
    expect(document.body.className).toBe(`other ${index ? 'kor-dark' : 'kor-light'}`);
  });

  it('toggles the theme, and sends the last choice to late subscribers', () => {
    const theme = themeWith(both);
    theme.initialize();
    // Three switches from 0 go through 1 and 0 back to 1, and the late subscriber gets only that
    // last index.
    theme.toggleTheme();
    theme.toggleTheme();
    theme.toggleTheme();
    let told: number | undefined;
    theme.getSelectedThemeIndexAsObservable().subscribe((index) => (told = index));
    expect(told).toBe(1);
    expect(document.body.classList.contains('kor-light')).toBe(false);
  });

  it('clears all classes of the body if only one theme is configured', () => {
    const theme = themeWith({ vudo2FacePrimary: 'kor-light' });
    theme.initialize();
    expect(document.body.className).toBe('kor-light');
    // Index 1 has an empty name here, so the primary class is removed and none is added.
    theme.toggleTheme();
    expect(document.body.className).toBe('');
  });
});
