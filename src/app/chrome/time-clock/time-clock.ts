import { DatePipe } from '@angular/common';
import { Component } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, timer } from 'rxjs';

/** The device's time, to the second. */
@Component({
  selector: 'qz-time-clock',
  imports: [DatePipe],
  template: "{{ time() | date: 'H:mm:ss' }}",
})
export class TimeClock {
  protected readonly time = toSignal(timer(0, 1000).pipe(map(() => Date.now())), {
    initialValue: Date.now(),
  });
}
