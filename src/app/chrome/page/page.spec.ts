import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { expect, it, vi } from 'vitest';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { Page } from './page';

@Component({
  imports: [Page],
  template: `
    <div class="DESK-main-page-wrapper">
      <div>
        <qz-page (scrollEnd)="emitted.push('shown')">
          <button pageFilter>Football</button>
          Matches
        </qz-page>
      </div>
      <div class="ion-page-hidden"><qz-page (scrollEnd)="emitted.push('left')" /></div>
    </div>
  `,
})
class Desktop {
  readonly emitted: string[] = [];
}

it('renders only the content on a desktop, and emits scrollEnd when the page wrapper stops scrolling', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ViewTypeService, useValue: { viewType: signal('DESKTOP') } },
    ],
  });
  const desktop = TestBed.createComponent(Desktop);
  await desktop.whenStable();
  const element: HTMLElement = desktop.nativeElement;
  expect(element.textContent.trim()).toBe('Football Matches');
  expect(element.querySelector('ion-content, qz-nav-top')).toBeNull();

  vi.useFakeTimers();
  const wrapper = element.querySelector('.DESK-main-page-wrapper')!;
  for (let i = 0; i < 3; i++) wrapper.dispatchEvent(new Event('scroll'));
  vi.advanceTimersByTime(1000);
  vi.useRealTimers();
  expect(desktop.componentInstance.emitted).toEqual(['shown']);
});
