import { ChangeDetectorRef, Component, inject, signal } from '@angular/core';
import { ActivatedRoute, type Routes } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { AuthStateService } from '../../../core/session/auth-state-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { UserInfoService } from '../../../core/user/user-info-service';
import { withQuery } from '../../../third-party/page-elements';
import { Frame } from '../../../shared-ui/frame/frame';

/** The community has a single locale for these similar languages. */
const LOCALES: Readonly<Record<string, string>> = { sr_ME: 'sr', ba: 'sr' };

/** Page with the external community where users share their tickets. The community gets the user's session. */
@Component({
  selector: 'qz-tiket-velora',
  imports: [Frame, Page],
  template: `
    <qz-page showBack>
      @if (address(); as url) {
        <qz-iframe
          [url]="url"
          [sessionId]="session()?.sessionId"
          [userUuid]="session()?.userUuid"
          [hideCloseButton]="true"
        />
      }
    </qz-page>
  `,
})
export class TiketVeloraPage {
  protected readonly address = signal<string | null>(null);
  protected readonly session = signal<{ sessionId: string; userUuid: string } | null>(null);

  private readonly auth = inject(AuthStateService);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly users = inject(UserInfoService);
  private readonly ticketId = inject(ActivatedRoute).snapshot.queryParamMap.get('ticketId');

  /** Opens the community without a session at once, and again with the session when the user data is loaded. */
  async ionViewWillEnter(): Promise<void> {
    const community = this.parameters.getIcParameterValue('ticketVeloraSocialUrl');
    if (!community) return;
    const language = this.translate.getCurrentLang() ?? '';
    const query = {
      locale: LOCALES[language] ?? language,
      ...(this.ticketId && { ticketId: this.ticketId }),
    };
    const forGuests = withQuery(community, query);
    this.address.set(forGuests);

    const sessionId = this.auth.getToken();
    const user = sessionId ? await this.users.getIUserInfo() : null;
    const hasLeftPage = this.address() !== forGuests;
    if (!sessionId || !user || hasLeftPage) return;
    const session = { sessionId, userUuid: user.uuid };
    this.session.set(session);
    this.address.set(withQuery(community, { ...query, ...session }));
  }

  /** The page stays in the DOM without further change detection, so remove the session from it now. */
  ionViewWillLeave(): void {
    this.address.set(null);
    this.session.set(null);
    this.changeDetector.detectChanges();
  }
}

export const TiketVeloraPageModule: Routes = [{ path: '', component: TiketVeloraPage }];
