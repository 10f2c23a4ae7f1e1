import { DOCUMENT, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Observable, fromEvent } from 'rxjs';

/** Emits when the device is online again. Failed requests can then be repeated without a tap. */
export function onlineAgain(): Observable<unknown> {
  return fromEvent(inject(DOCUMENT).defaultView!, 'online').pipe(takeUntilDestroyed());
}
