import { Service } from '@angular/core';
import { BehaviorSubject, type Observable } from 'rxjs';
import type { RestrictAccessData } from './restrict-access-data';

/** Holds the reason why the platform refuses access, for the page that shows it. */
@Service()
export class AccessControlService {
  private readonly data = new BehaviorSubject<RestrictAccessData | null>(null);

  setRestrictAccessData(data: RestrictAccessData): void {
    this.data.next(data);
  }

  getRestrictAccessDataSnapshot(): RestrictAccessData | null {
    return this.data.value;
  }

  getRestrictAccessData(): Observable<RestrictAccessData | null> {
    return this.data.asObservable();
  }
}
