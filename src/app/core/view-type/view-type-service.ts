import { Service, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, type Observable, distinctUntilChanged } from 'rxjs';
import { AppSettings } from '../settings/app-settings';
import type { ApplicationType, ViewType } from '../settings/view-type';

const DEFAULT_THRESHOLD = 1500;

/** Decides by the window's width whether the mobile or the desktop view is shown. */
@Service()
export class ViewTypeService {
  private responsiveThreshold = DEFAULT_THRESHOLD;
  private readonly settings = inject(AppSettings);
  private readonly changes = new BehaviorSubject<ViewType | null>(null);
  /** For components. Services use `getViewTypeAsObservable`. */
  readonly viewType = toSignal(this.changes, { requireSync: true });
  private readonly publish = () =>
    this.changes.next(window.innerWidth > this.responsiveThreshold ? 'DESKTOP' : 'MOBILE');

  /** Runs on every start of the application: reads the threshold again and replaces the resize listener. */
  init(): void {
    this.responsiveThreshold = Number(this.settings.properties?.responsiveThreshold) || DEFAULT_THRESHOLD;
    window.removeEventListener('resize', this.publish);
    window.addEventListener('resize', this.publish);
    this.publish();
  }

  getViewTypeAsObservable(): Observable<ViewType | null> {
    return this.changes.pipe(distinctUntilChanged());
  }

  getViewTypeValue(): ViewType | null {
    return this.changes.value;
  }

  isViewTypeMobile(): boolean {
    return this.changes.value === 'MOBILE';
  }

  isViewTypeDesktop(): boolean {
    return this.changes.value === 'DESKTOP';
  }

  /**
   * Returns the application type to send to the platform for this feature. It is set on startup and doesn't
   * change when the window is resized.
   */
  getViewTypeValueForFeature(feature: string): ApplicationType | null {
    return this.settings.properties?.applicationTypeOverrider?.[feature] || this.settings.application;
  }
}
