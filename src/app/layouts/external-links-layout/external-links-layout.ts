import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationEnd, Router } from '@angular/router';
import { type Observable, distinctUntilChanged, filter, map, of, startWith, switchMap } from 'rxjs';
import { EasitMessageHandlerService } from '../../casino/external-sites/easit-message-handler-service';
import { siteSection } from '../../casino/external-sites/site-sections';
import { DesktopFrame } from '../desktop-frame/desktop-frame';

/** Layout for external sites in an iframe, without side columns. */
@Component({
  selector: 'qz-external-links-layout',
  imports: [DesktopFrame],
  template: `
    <qz-desktop-frame [minHeight]="height() ?? null" />
  `,
  // The grid is defined in styles/desktop-pages.css.
  styles: ':host { display: contents; }',
})
export class ExternalLinksLayout {
  private readonly route = inject(ActivatedRoute);
  private readonly lobby = inject(EasitMessageHandlerService);

  /** Depends on the current page, because navigating between external sites keeps this layout. */
  protected readonly height = toSignal(
    inject(Router).events.pipe(
      filter((event) => event instanceof NavigationEnd),
      startWith(null),
      map(() => !!siteSection(this.route.snapshot.firstChild?.params['link'])?.isEasit),
      distinctUntilChanged(),
      switchMap((isEasit) => (isEasit ? this.heights() : of(null))),
    ),
  );

  private heights(): Observable<string> {
    return this.lobby.getFrameSizeChange().pipe(
      map((height) => `${height}px`),
      startWith('100vh'),
    );
  }
}
