import { Component, type ElementRef, afterNextRender, inject, signal, viewChild } from '@angular/core';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { Page } from '../../../chrome/page/page';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { LoginService } from '../../../core/session/login-service';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { FaceLogin } from '../face-login';

/** Login by the user's face. If it fails, or on desktop, the user can log in with their password. */
@Component({
  selector: 'qz-incode-login-page',
  imports: [EmptyState, LoadingSpinner, Page, TranslatePipe],
  template: `
    <qz-page showBack>
      @if (hasFailed()) {
        <qz-empty-state
          [message]="'incode.face_login_unavailable' | translate"
          [action]="'global.sign_in' | translate"
          (act)="openLogin()"
        />
      } @else {
        <div #face></div>
        <qz-loading-spinner />
      }
    </qz-page>
  `,
  // The external script fills the element when it is ready. Then the spinner is hidden.
  styles: 'div:not(:empty) + qz-loading-spinner { display: none }',
})
export class IncodeLoginPage {
  protected readonly hasFailed = signal(false);
  private readonly face = viewChild.required<ElementRef<HTMLElement>>('face');
  private readonly faceLogin = inject(FaceLogin);
  private readonly authState = inject(AuthStateService);
  private readonly login = inject(LoginService);
  private readonly loginHandler = inject(LoginHandlerService);

  constructor() {
    afterNextRender(() => void this.logIn());
  }

  protected openLogin(): void {
    this.loginHandler.openLogin();
  }

  /** `LoginHandlerService` does everything that follows a login, including the navigation. */
  private async logIn(): Promise<void> {
    const isRecognised = await this.faceLogin.renderLogin(this.face().nativeElement, (response) =>
      this.login.handleLoginSuccess(response),
    );
    this.hasFailed.set(!isRecognised || !this.authState.isAuthenticated());
  }
}

export const IncodeLoginPageModule: Routes = [{ path: '', component: IncodeLoginPage }];
