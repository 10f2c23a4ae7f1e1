import { Service } from '@angular/core';
import { type Observable, Subject } from 'rxjs';

/** Lets a login cancel the requests that were sent with the previous session. */
@Service()
export class HttpCancelService {
  private readonly cancel = new Subject<void>();

  cancelPendingRequests(): void {
    this.cancel.next();
  }

  onCancelPendingRequests(): Observable<void> {
    return this.cancel.asObservable();
  }
}
