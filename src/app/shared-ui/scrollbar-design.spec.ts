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

  /** What the toolkit does when it starts an element, and the styles that are in it soon after. */
  const stylesOnceStarted = (element: HTMLElement) => {
    const root = element.attachShadow({ mode: 'open' });
    vi.advanceTimersByTime(100);
    return [...root.querySelectorAll('style')].map((style) => style.textContent);
  };

  it('styles the scrollable content once the toolkit has started it', () => {
    const { content, plain } = show();
    vi.advanceTimersByTime(300);
    expect(stylesOnceStarted(content)).toEqual(['::-webkit-scrollbar {}']);
    expect(stylesOnceStarted(plain)).toEqual([]);
  });

  it('waits no longer than its element lives', () => {
    const { page, content } = show();
    page.destroy();
    expect(stylesOnceStarted(content)).toEqual([]);
  });

  it('leaves the mobile view alone', () => {
    isDesktop = false;
    expect(stylesOnceStarted(show().content)).toEqual([]);
  });
});
