import { DOCUMENT, Service, inject } from '@angular/core';
import { type Observable, ReplaySubject } from 'rxjs';
import { ParameterUtils } from '../settings/parameter-utils';

const STORAGE_KEY = 'selectedTheme';

/** Switches between the operator's two themes by setting the theme's name as a class of the body. */
@Service()
export class ThemeService {
  private readonly document = inject(DOCUMENT);
  private readonly parameters = inject(ParameterUtils);
  private readonly themes = ['vudo2FacePrimary', 'vudo2FaceSecondary'].map(
    (key) => this.parameters.getIcParameterValue(key) ?? '',
  );
  private readonly selectedIndex = new ReplaySubject<number>(1);
  private selectedThemeIndex = 0;

  /** Applies the stored theme, or else the one that matches the system's color scheme. */
  initialize(): void {
    if (!this.isEnabled()) this.document.body.className = '';
    const prefersDark = this.document.defaultView!.matchMedia('(prefers-color-scheme:dark)').matches;
    this.setTheme(storedIndex() ?? (prefersDark ? 1 : 0));
  }

  isEnabled(): boolean {
    return this.themes.every((name) => !!name);
  }

  getSelectedThemeIndex(): number {
    return this.selectedThemeIndex;
  }

  getSelectedThemeIndexAsObservable(): Observable<number> {
    return this.selectedIndex.asObservable();
  }

  toggleTheme(): void {
    this.setTheme(this.selectedThemeIndex + 1);
  }

  setPrimary(): void {
    this.setTheme(0);
  }

  setSecondary(): void {
    this.setTheme(1);
  }

  setTheme(index: number): void {
    this.selectedThemeIndex = Math.floor(index) % 2;
    this.selectedIndex.next(this.selectedThemeIndex);
    const { classList } = this.document.body;
    classList.remove(...this.themes.filter(Boolean));
    const selected = this.themes[this.selectedThemeIndex];
    if (selected) classList.add(selected);
    try {
      localStorage.setItem(STORAGE_KEY, String(this.selectedThemeIndex));
    } catch (error) {
      console.warn('Could not store the selected theme:', error);
    }
  }
}

/** Returns `null` unless the stored value is a whole number from 0 up. */
function storedIndex(): number | null {
  const text = localStorage.getItem(STORAGE_KEY);
  return text !== null && /^\d+$/.test(text) ? Number(text) : null;
}
