import { Service, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, type Observable, distinctUntilChanged } from 'rxjs';
import { AppSettings } from '../settings/app-settings';
import type { ApplicationType, ViewType } from '../settings/view-type';

const DEFAULT_THRESHOLD = 1500;

/** Tells whether the window shows the phone's or the desktop's view. */
@Service()
export class ViewTypeService {
  private responsiveThreshold = DEFAULT_THRESHOLD;
  private readonly settings = inject(AppSettings);
  private readonly changes = new BehaviorSubject<ViewType | null>(null);
  /** For screens; services follow `getViewTypeAsObservable`. */
  readonly viewType = toSignal(this.changes, { requireSync: true });
  private readonly publish = () =>
    this.changes.next(window.innerWidth > this.responsiveThreshold ? 'DESKTOP' : 'MOBILE');

  /** Runs at every start of the application: the threshold is read again, the listener stays one. */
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

  /** The application type the platform is asked for; fixed at start, whatever the window does later. */
  getViewTypeValueForFeature(feature: string): ApplicationType | null {
    return this.settings.properties?.applicationTypeOverrider?.[feature] || this.settings.application;
  }
}
