import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { NavTop } from '../../../chrome/nav-top/nav-top';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { BaseNav } from '../../../shared-ui/base-nav/base-nav';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import { ScrollHide } from '../../../shared-ui/scroll-hide';
import { LoginCard } from '../login-card/login-card';
import { LoginModal } from '../login-modal';

/** The login as a phone's page; on a desktop the same page is the content of the login dialog. */
@Component({
  selector: 'qz-login-page',
  imports: [
    IonContent,
    IonHeader,
    LoginCard,
    ModalHeader,
    NavTop,
    NgTemplateOutlet,
    ScrollHide,
    TranslatePipe,
  ],
  templateUrl: './login-page.html',
  host: { '[class.ion-page]': "viewType() === 'MOBILE'" },
})
export class LoginPage extends BaseNav {
  /** Given by the dialog; a page takes them from its address. */
  readonly easitGameId = input<string | null>();
  readonly vorivGameId = input<string | null>();
  readonly isDialog = input(false);

  protected readonly viewType = toSignal(inject(ViewTypeService).getViewTypeAsObservable());
  protected readonly route = inject(ActivatedRoute).snapshot;
  protected readonly loginModal = inject(LoginModal);
  private readonly query = this.route.queryParamMap;
  protected readonly fromTizi = this.query.get('fromTizi') === 'true';
  protected readonly easitGame = computed(() => this.easitGameId() ?? this.query.get('easitGameId'));
  protected readonly vorivGame = computed(() => this.vorivGameId() ?? this.query.get('vorivGameId'));
}

export const LoginPageModule: Routes = [{ path: '', component: LoginPage }];
