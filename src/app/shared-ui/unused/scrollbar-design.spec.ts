import { CUSTOM_ELEMENTS_SCHEMA, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AppSettings } from '../../core/settings/app-settings';
import { ViewTypeService } from '../../core/view-type/view-type-service';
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

  /** Another test in the same page may have brought the toolkit with it, which would start the elements at once. */
  const shadowRoot = (element: HTMLElement, value: ShadowRoot | null) =>
    Object.defineProperty(element, 'shadowRoot', { value, configurable: true });

  const show = () => {
    const page = TestBed.createComponent(Page);
    const [content, plain] = page.nativeElement.children as HTMLCollectionOf<HTMLElement>;
    for (const element of [content!, plain!]) shadowRoot(element, null);
    page.detectChanges();
    return { page, content: content!, plain: plain! };
  };

  /** What the toolkit does when it starts an element, and the styles that are in it soon after. */
  const stylesOnceStarted = (element: HTMLElement) => {
    const root = document.createElement('div').attachShadow({ mode: 'open' });
    shadowRoot(element, root);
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
