import type { HttpErrorResponse } from '@angular/common/http';
import { Service } from '@angular/core';
import { type Observable, throwError } from 'rxjs';

/** The common error handler for requests to the platform. */
@Service()
export class ErrorHandlerService {
  /** Requests that were cancelled by a login have no status. */
  handleError({ status = 0, statusText = '', message }: Partial<HttpErrorResponse>): Observable<never> {
    if (status === 0) console.error('An error occurred:', message);
    else console.error(`INTERNAL SERVER ERROR: Status Code:  ${status} Message: ${message}`);
    return throwError(() => `Status Code:  ${status} ${statusText}`);
  }
}
