import { NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef, contentChild, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { switchMap } from 'rxjs';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { Page } from '../../../chrome/page/page';
import { UserInfoService } from '../../../core/user/user-info-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';

/**
 * Frame for a page that anyone can open, but whose content is for logged-in users. The content is a template,
 * which is rendered when a user is logged in. Others see a login button.
 */
@Component({
  selector: 'qz-login-required-page',
  imports: [EmptyState, NgTemplateOutlet, Page, TranslatePipe],
  template: `
    <qz-page showBack>
      @if (user()) {
        <section class="qz-steps"><ng-container [ngTemplateOutlet]="content()" /></section>
      } @else if (user() === null) {
        <qz-empty-state
          [message]="'incode.log_in_first' | translate"
          [action]="'global.sign_in' | translate"
          (act)="logIn()"
        />
      }
    </qz-page>
  `,
  styleUrl: './login-required-page.css',
})
export class LoginRequiredPage {
  protected readonly content = contentChild.required<TemplateRef<unknown>>('content');
  private readonly login = inject(LoginHandlerService);
  private readonly userInfo = inject(UserInfoService);
  protected readonly user = toSignal(
    this.userInfo.getUSerInfoSubs().pipe(switchMap(() => this.userInfo.getIUserInfo())),
  );

  protected logIn(): void {
    this.login.openLogin();
  }
}
