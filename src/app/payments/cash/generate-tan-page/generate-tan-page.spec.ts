import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, of } from 'rxjs';
import { expect, it } from 'vitest';
import { GenerateTanService, type TanRecord } from '../generate-tan-service';
import { GenerateTanPage } from './generate-tan-page';

it('keeps the code that was made before the last one came', async () => {
  const last = new Subject<TanRecord>();
  TestBed.overrideComponent(GenerateTanPage, { set: { template: '{{ tan() }}', imports: [] } });
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTranslateService(),
      {
        provide: GenerateTanService,
        useValue: { getTan: () => last, generateTan: () => of({ string: '222' }) },
      },
    ],
  });
  const fixture = TestBed.createComponent(GenerateTanPage);
  await fixture.componentInstance['generateTan']();
  last.next({ string: '111' });
  last.complete();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toBe('222');
});
