import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { DomController } from '@ionic/angular/dom-controller';
import { Subject } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { ScrollHide } from './scroll-hide';
import type { ScrollHideConfig } from './scroll-hide-config';

const WINDOW = 800;
const CONTENT = 3000;

@Component({
  imports: [ScrollHide],
  template: `
    <header [scrollHide]="header" [scrollContent]="content" (showFab)="fab.set($event)"></header>
    <div #content></div>
    <footer [scrollHide]="footer" [scrollContent]="content"></footer>
  `,
})
class Page {
  readonly header: ScrollHideConfig = { cssProperty: 'transform', maxValue: 56, type: 'HEADER' };
  readonly footer: ScrollHideConfig = { cssProperty: 'transform', type: 'FOOTER' };
  readonly fab = signal<boolean | null>(null);
}

describe('ScrollHide', () => {
  const navigation = new Subject<NavigationEnd>();
  let fixture: ComponentFixture<Page>;
  let content: HTMLElement;
  let footer: HTMLElement;

  async function scrollTo(...positions: number[]): Promise<void> {
    for (const position of positions) {
      content.scrollTop = position;
      content.dispatchEvent(new CustomEvent('ionScrollStart'));
      content.dispatchEvent(new CustomEvent('ionScroll', { detail: {} }));
      await fixture.whenStable();
    }
  }
  const bars = () => [fixture.componentInstance.fab(), footer.style.transform];

  beforeEach(async () => {
    const dom = { write: (change: () => void) => change() };
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { events: navigation } },
        { provide: DomController, useValue: dom },
      ],
    });
    fixture = TestBed.createComponent(Page);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    content = page.querySelector('div')!;
    footer = page.querySelector('footer')!;
    const sizes = [
      [content, { scrollTop: 0, clientHeight: WINDOW, scrollHeight: CONTENT }],
      [footer, { offsetHeight: 50 }],
    ] as const;
    for (const [element, values] of sizes) {
      for (const [name, value] of Object.entries(values)) {
        Object.defineProperty(element, name, { value, writable: true });
      }
    }
  });

  it.each([
    ['down from the top', [57], [true, 'translateY(50px)']],
    ['down, then up by a pixel', [400, 399], [false, 'translateY(0px)']],
    ['down and back to the top', [400, 56], [false, 'translateY(0px)']],
    ['to the end, then up a little', [CONTENT - WINDOW, CONTENT - WINDOW - 100], [true, 'translateY(50px)']],
    ['beyond the top', [400, -30], [false, 'translateY(0px)']],
  ])('shows or hides the bars after scrolling %s', async (_, positions, expected) => {
    await scrollTo(...positions);
    expect(bars()).toEqual(expected);
  });

  it('ignores scroll events without movement or details, and shows the bars again after a navigation', async () => {
    await scrollTo(400, 400);
    content.scrollTop = 300;
    content.dispatchEvent(new CustomEvent('ionScroll'));
    await fixture.whenStable();
    expect(bars()).toEqual([true, 'translateY(50px)']);

    navigation.next(new NavigationEnd(1, '/a', '/a'));
    expect(bars()).toEqual([false, 'translateY(0px)']);
  });
});
