/*
 * Shows the document upload, the video identification or a message that the user is already
 * verified. The choice between documents and video is made once, when the page is created, whereas
 * the user record is followed as a signal. The two Ionic hooks switch `isOpen`, which creates and
 * destroys the content.
 */
import { ChangeDetectorRef, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Routes } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { Page } from '../../../chrome/page/page';
import { UserInfoService } from '../../../core/user/user-info-service';
import { DocumentStatus } from '../../../core/user/user-status';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { EmptyState } from '../../../shared-ui/empty-state/empty-state';
import { BlinkingService } from '../blinking-service';
import { IdentityDocuments } from '../identity-documents/identity-documents';
import { VideoIdentification } from '../video-identification/video-identification';

/** Lets the user verify their identity with documents or, if the operator offers it, by video. */
@Component({
  selector: 'qz-identity-verification-page',
  imports: [EmptyState, IdentityDocuments, Page, TranslatePipe, VideoIdentification],
  template: `
    <qz-page isForm [backTo]="home" [title]="'zorv-account-identity' | translate">
      @if (isOpen()) {
        @if (!isByVideo) {
          <qz-identity-verification class="qz-card" />
        } @else if (user()?.documentStatus === verified) {
          <qz-empty-state [message]="'identity_document.verified' | translate" />
        } @else if (user()) {
          <qz-video-identification class="qz-card" />
        }
      }
    </qz-page>
  `,
  styleUrl: './identity-verification-page.css',
})
export class IdentityVerificationPage {
  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  /**
   * A template can only reach members of its component, so the constant is repeated here.
   */
  protected readonly verified = DocumentStatus.VERIFIED;
  protected readonly isByVideo = inject(BlinkingService).isBlinkingVerificationEnabled();
  /**
   * `undefined` until the first record arrives. Until then the video branch stays empty, while the
   * document upload doesn't wait for it.
   */
  protected readonly user = toSignal(inject(UserInfoService).getUSerInfoSubs());
  protected readonly isOpen = signal(true);
  private readonly changeDetector = inject(ChangeDetectorRef);

  ionViewWillEnter(): void {
    // The page itself is reused, but its content is created anew and starts without its former
    // component state.
    this.isOpen.set(true);
  }

  /**
   * Ionic keeps the page when the user opens another one. The content is removed, so that nobody who goes back
   * sees the documents.
   */
  ionViewDidLeave(): void {
    this.isOpen.set(false);
    // Setting the signal only schedules an update. This call removes the content at once, without
    // waiting for the next change detection of a page that is no longer shown.
    this.changeDetector.detectChanges();
  }
}

export const IdentityVerificationPageModule: Routes = [{ path: '', component: IdentityVerificationPage }];
