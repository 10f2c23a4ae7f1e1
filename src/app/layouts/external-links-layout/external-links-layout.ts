import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { EasitMessageHandlerService } from '../../casino/outside-sites/easit-message-handler-service';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** These report how high they are, and scroll with the page. */
const FULL_HEIGHT_LINKS = ['easit-slot', 'easit-live', 'easit-buy-bonus'];

/** Outside sites within the page, with nothing beside them. */
@Component({
  selector: 'qz-external-links-layout',
  imports: [DesktopFrame],
  template: `
    <qz-desktop-frame [minHeight]="height()" />
  `,
  // The shells are laid out in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class ExternalLinksLayout {
  protected readonly height = signal<string | null>(null);

  constructor() {
    const link = inject(ActivatedRoute).snapshot.firstChild?.params['link'] as string | undefined;
    if (!link || !FULL_HEIGHT_LINKS.includes(link)) return;
    this.height.set('100vh');
    inject(EasitMessageHandlerService)
      .getFrameSizeChange()
      .pipe(takeUntilDestroyed())
      .subscribe((height) => this.height.set(`${height}px`));
  }
}
