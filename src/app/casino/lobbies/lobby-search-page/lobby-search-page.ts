import { Component, type ElementRef, afterNextRender, inject, signal, viewChild } from '@angular/core';
import type { Routes } from '@angular/router';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { LobbyHandlerService } from '../lobby-handler-service';
import { LobbySearch } from '../lobby-search/lobby-search';

/** Searches the games of all lobbies. */
@Component({
  selector: 'qz-lobby-search-page',
  imports: [LobbySearch, SkinElements, Page, TranslatePipe],
  template: `
    <qz-page showBack hideSearch>
      <qz-lobby-search-form pageFilter>
        <search class="icon-search">
          <input
            #field
            type="search"
            enterkeyhint="search"
            [placeholder]="'lobby.search.enter_name' | translate"
            [attr.aria-label]="'lobby.search.enter_name' | translate"
            (input)="searchGames(field.value)"
            (keydown.enter)="field.blur()"
          />
          @if (queryValue()) {
            <button
              type="button"
              class="qz-icon-button icon-close"
              [attr.aria-label]="'search.clear' | translate"
              (click)="clear()"
            ></button>
          }
        </search>
      </qz-lobby-search-form>
      <qz-lobby-search />
    </qz-page>
  `,
  styles: `
    search {
      position: relative;
      display: block;
      padding: var(--qz-space-2);
      border-bottom: 1px solid var(--qz-line);
      background: var(--qz-surface);
    }

    search::before {
      position: absolute;
      inset: 0 auto 0 20px;
      margin-block: auto;
      font-size: 20px;
    }

    input {
      box-sizing: border-box;
      width: 100%;
      min-height: 48px;
      padding: 0 52px 0 44px;
      border: 1px solid var(--qz-line);
      border-radius: var(--qz-radius);
      background: var(--qz-surface);
      color: var(--qz-text);
      font: inherit;
      font-size: var(--qz-text-large);
    }

    /* Only some browsers have this button, so hide it and use our own. */
    input::-webkit-search-cancel-button {
      display: none;
    }

    button {
      position: absolute;
      inset: 0 var(--qz-space-2) 0 auto;
      margin-block: auto;
    }
  `,
})
export class LobbySearchPage {
  protected readonly queryValue = signal('');
  private readonly handler = inject(LobbyHandlerService);
  private readonly nav = inject(NavController);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  constructor() {
    // Opening the keyboard during the page transition would make the page shake.
    afterNextRender({ write: () => setTimeout(() => this.field().nativeElement.focus(), 500) });
    const closes = this.handler.getCloseSearchModalObservable();
    closes.pipe(takeUntilDestroyed()).subscribe(() => this.nav.back());
  }

  protected searchGames(text: string): void {
    this.queryValue.set(text);
    this.handler.setLobbySearchObservable(text);
  }

  protected clear(): void {
    const field = this.field().nativeElement;
    field.value = '';
    field.focus();
    this.searchGames('');
  }
}

export const LobbySearchPageModule: Routes = [{ path: '', component: LobbySearchPage }];
