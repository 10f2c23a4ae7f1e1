/*
 * Runs the scanner between entering and leaving the page. Each visit has its own abort signal,
 * which the service checks after waiting for the script and again after the camera permission.
 * Leaving aborts that signal and empties the container.
 */
import { Component, DestroyRef, type ElementRef, inject, viewChild } from '@angular/core';
import type { Routes } from '@angular/router';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { Page } from '../../chrome/page/page';
import { SnapOddsService } from '../snap-odds-service';

/** Recognises a match with the camera. The external scanner is part of the page only while it is open. */
@Component({
  selector: 'qz-snap-odds-page',
  imports: [Page],
  template: `
    <qz-page showBack>
      <div #camera></div>
    </qz-page>
  `,
  styles: `
    div {
      height: 100%;
      background: black;
    }
  `,
})
export class SnapOddsPage {
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('camera');
  private readonly scanner = inject(SnapOddsService);
  private readonly menus = inject(MenuController);
  private abortController = new AbortController();

  constructor() {
    if (!this.scanner.isEnabled()) void inject(NavController).back();
    // Reads the field only on destruction, so it aborts the controller of the latest visit, not
    // the first one.
    inject(DestroyRef).onDestroy(() => this.abortController.abort());
  }

  ionViewDidEnter(): void {
    // An aborted signal stays aborted. Without a new controller, a second visit would end before
    // the camera is shown.
    this.abortController = new AbortController();
    // Rejects, for example, if the user denies the camera. The page then stays open with its black
    // background.
    this.scanner
      .renderCamera(this.container().nativeElement, this.abortController.signal)
      .catch((error) => console.warn('Could not show the camera:', error));
    void this.menus.close();
  }

  ionViewDidLeave(): void {
    // Aborting stops a start that is still waiting; emptying the container removes a scanner that
    // is already there.
    this.abortController.abort();
    this.container().nativeElement.replaceChildren();
  }
}

export const SnapOddsPageModule: Routes = [{ path: '', component: SnapOddsPage }];
