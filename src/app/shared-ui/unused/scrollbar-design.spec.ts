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

  /**
   * Another test in the same browser page may have loaded Ionic, which would then initialise the elements at
   * once.
   */
  const shadowRoot = (element: HTMLElement, value: ShadowRoot | null) =>
    Object.defineProperty(element, 'shadowRoot', { value, configurable: true });

  const show = () => {
    const page = TestBed.createComponent(Page);
    const [content, plain] = page.nativeElement.children as HTMLCollectionOf<HTMLElement>;
    for (const element of [content!, plain!]) shadowRoot(element, null);
    page.detectChanges();
    return { page, content: content!, plain: plain! };
  };

  /**
   * Attaches a shadow root, as Ionic does when it initialises an element, and returns the styles in it after 100
   * ms.
   */
  const stylesOnceStarted = (element: HTMLElement) => {
    const root = document.createElement('div').attachShadow({ mode: 'open' });
    shadowRoot(element, root);
    vi.advanceTimersByTime(100);
    return [...root.querySelectorAll('style')].map((style) => style.textContent);
  };

  it('styles the scrollable content once Ionic has initialised it', () => {
    const { content, plain } = show();
    vi.advanceTimersByTime(300);
    expect(stylesOnceStarted(content)).toEqual(['::-webkit-scrollbar {}']);
    expect(stylesOnceStarted(plain)).toEqual([]);
  });

  it('stops waiting when its element is destroyed', () => {
    const { page, content } = show();
    page.destroy();
    expect(stylesOnceStarted(content)).toEqual([]);
  });

  it('does nothing in the mobile view', () => {
    isDesktop = false;
    expect(stylesOnceStarted(show().content)).toEqual([]);
  });
});
