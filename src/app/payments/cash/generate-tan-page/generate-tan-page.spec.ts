import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, defer, of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { GenerateTanService, type TanRecord } from '../generate-tan-service';
import { GenerateTanPage } from './generate-tan-page';

function open(tans: Pick<GenerateTanService, 'getTan' | 'generateTan'>) {
  TestBed.overrideComponent(GenerateTanPage, { set: { template: '{{ tan() }}', imports: [] } });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTranslateService(),
      { provide: GenerateTanService, useValue: tans },
    ],
  });
  return TestBed.createComponent(GenerateTanPage);
}

it('keeps a new code if the previous one loads later', async () => {
  const last = new Subject<TanRecord>();
  const fixture = open({ getTan: () => last, generateTan: () => of({ string: '222' }) });
  await fixture.componentInstance['generateTan']();
  last.next({ string: '111' });
  last.complete();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('222');
});

it('shows the new code even if the response to its request is lost', async () => {
  let current = '111';
  const lostResponse = defer(() => {
    current = '222';
    return throwError(() => new Error('down'));
  });
  const fixture = open({
    getTan: () => defer(() => of({ string: current })),
    generateTan: () => lostResponse,
  });
  await fixture.whenStable();
  vi.spyOn(console, 'warn').mockReturnValue();
  await fixture.componentInstance['generateTan']();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('222');
});
