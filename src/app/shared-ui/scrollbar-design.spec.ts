import { CUSTOM_ELEMENTS_SCHEMA, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../core/settings/app-settings';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { ScrollbarDesign } from './scrollbar-design';

@Component({
  template: '<ion-content qzScrollbarDesign /><div qzScrollbarDesign></div>',
  imports: [ScrollbarDesign],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
})
class Page {}

describe('ScrollbarDesign', () => {
  let isDesktop: boolean;

  beforeEach(() => {
    vi.useFakeTimers();
    isDesktop = true;
    TestBed.configureTestingModule({
      providers: [{ provide: ViewTypeService, useValue: { isViewTypeDesktop: () => isDesktop } }],
    });
    TestBed.inject(AppSettings).scrollCustomStyle = '::-webkit-scrollbar {}';
  });
  afterEach(() => vi.useRealTimers());

  const show = () => {
    const page = TestBed.createComponent(Page);
    page.detectChanges();
    const [content, plain] = page.nativeElement.children as HTMLCollectionOf<HTMLElement>;
    return { page, content: content!, plain: plain! };
  };

  it('styles the scrollable content once the toolkit has started it', () => {
    const { content, plain } = show();
    vi.advanceTimersByTime(300);
    const root = content.attachShadow({ mode: 'open' });
    plain.attachShadow({ mode: 'open' });
    vi.advanceTimersByTime(100);
    expect(root.querySelector('style')?.textContent).toBe('::-webkit-scrollbar {}');
    expect(plain.shadowRoot!.childElementCount).toBe(0);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('waits no longer than its element lives', () => {
    const { page } = show();
    expect(vi.getTimerCount()).toBe(1);
    page.destroy();
    expect(vi.getTimerCount()).toBe(0);
  });

  it('leaves the mobile view alone', () => {
    isDesktop = false;
    show();
    expect(vi.getTimerCount()).toBe(0);
  });
});
