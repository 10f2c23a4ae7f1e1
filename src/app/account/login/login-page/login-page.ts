import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { LoginCard } from '../login-card/login-card';
import { LoginModal } from '../login-modal';
import type { LoginGoal } from '../partner-game';

/** The login page. On desktop it is also the content of the login dialog. */
@Component({
  selector: 'qz-login-page',
  imports: [LoginCard, ModalHeader, NgTemplateOutlet, Page, TranslatePipe],
  templateUrl: './login-page.html',
  // A dialog is as high as its content, a page as high as the screen.
  host: { '[class.ion-page]': '!isDialog()' },
})
export class LoginPage {
  /** Set by the dialog. The page reads them from its address. */
  readonly easitGameId = input<string | null>();
  readonly vorivGameId = input<string | null>();
  readonly redirectUrl = input((history.state as LoginGoal | null)?.redirectUrl);
  readonly isDialog = input(false);

  protected readonly route = inject(ActivatedRoute).snapshot;
  protected readonly loginModal = inject(LoginModal);
  private readonly query = this.route.queryParamMap;
  protected readonly fromTizi = this.query.get('fromTizi') === 'true';
  protected readonly easitGame = computed(() => this.easitGameId() ?? this.query.get('easitGameId'));
  protected readonly vorivGame = computed(() => this.vorivGameId() ?? this.query.get('vorivGameId'));
}

export const LoginPageModule: Routes = [{ path: '', component: LoginPage }];
