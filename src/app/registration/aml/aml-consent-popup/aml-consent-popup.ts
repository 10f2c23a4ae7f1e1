import { Component, type ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { Modals } from '../../../core/overlays/modals';
import { TranslatePipe, TranslateService, _ } from '@ngx-translate/core';
import { filter, merge, switchMap, take, tap } from 'rxjs';
import { WebsocketService } from '../../../core/push/websocket-service';
import { responseOrNull } from '../../../core/session/response-of';
import { UserRequests } from '../../../core/session/user-requests';
import { AppSettings } from '../../../core/settings/app-settings';
import { UserInfoService } from '../../../core/user/user-info-service';
import { DefaultModal } from '../../../shared-ui/default-modal/default-modal';
import { Failure } from '../../../shared-ui/failure/failure';
import { cleanFieldText } from '../../../shared-ui/forms/clean-field-text';
import { ModalHeader } from '../../../shared-ui/modal-header/modal-header';
import {
  type ConsentAnswer,
  type ConsentTemplate,
  MAX_FREE_TEXT_LENGTH,
  cleanFreeText,
  consentErrorKey,
  consentText,
  isFreeTextUsed,
} from '../aml-consent';
import { AmlService } from '../aml-service';

/**
 * Asks a blocked user where their money comes from. Sending the answer doesn't end the block: the questionnaire
 * stays open until the platform announces the end.
 */
@Component({
  selector: 'qz-aml-consent-popup',
  imports: [Failure, IonSpinner, ModalHeader, TranslatePipe],
  templateUrl: './aml-consent-popup.html',
  styleUrl: './aml-consent-popup.css',
})
export class AmlConsentPopup {
  protected readonly questionLoading = signal(true);
  protected readonly template = signal<ConsentTemplate | null>(null);
  protected readonly options = computed(() => this.template()?.questions.split('#').filter(Boolean) ?? []);
  protected readonly answer = signal<ConsentAnswer>({ ticked: [], otherSelected: false, otherInput: '' });
  protected readonly showOtherInput = computed(() => isFreeTextUsed(this.answer()));
  protected readonly errorKey = signal<ReturnType<typeof consentErrorKey>>(null);
  protected readonly loading = signal(false);
  protected readonly maxTextLength = MAX_FREE_TEXT_LENGTH;
  protected readonly isCyrillicAllowed = !!inject(AppSettings).languages?.includes('mk');
  private readonly text = viewChild<ElementRef<HTMLInputElement>>('text');

  private readonly aml = inject(AmlService);
  private readonly userInfo = inject(UserInfoService);
  private readonly userRequests = inject(UserRequests);
  private readonly modals = inject(Modals);
  private readonly translate = inject(TranslateService);

  constructor() {
    void this.loadQuestions();
    // The end of the block may have been announced while the push channel was disconnected.
    const missed = inject(WebsocketService)
      .getNotificationHistory()
      .pipe(
        filter(() => this.loading()),
        switchMap(() => responseOrNull(this.userInfo.pollIUserInfo())),
        filter((user) => !!user && !user.amlBlocked),
        tap((user) => void this.userInfo.saveIUserInfo(user)),
      );
    const announced = this.userInfo.getAmlBlockedChangeSubject().pipe(filter((isBlocked) => !isBlocked));
    merge(announced, missed)
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(() => void this.showSuccess());
  }

  protected async loadQuestions(): Promise<void> {
    this.questionLoading.set(true);
    const response = await responseOrNull(this.aml.getUserConsentWithTemplate());
    this.template.set(response?.data ?? null);
    this.questionLoading.set(false);
  }

  /** The text field is only used if no option is ticked. Ticked options are kept in the order of the list. */
  protected closeOther(option: string, isTicked: boolean): void {
    const wasTicked = (text: string) => this.answer().ticked.includes(text);
    this.change({
      ticked: this.options().filter((text) => (text === option ? isTicked : wasTicked(text))),
    });
  }

  protected handleOther(otherSelected: boolean): void {
    this.change({ otherSelected });
  }

  protected preventCharacters(field: HTMLInputElement): void {
    const otherInput = cleanFieldText(field, (typed) => cleanFreeText(typed, this.isCyrillicAllowed));
    this.answer.update((answer) => ({ ...answer, otherInput }));
    if (!consentErrorKey(this.answer())) this.errorKey.set(null);
  }

  protected async sendUpdateConsent(): Promise<void> {
    const template = this.template();
    if (!template || this.loading()) return;
    this.errorKey.set(consentErrorKey(this.answer()));
    if (this.errorKey()) return this.text()?.nativeElement.focus();

    const { userConsentId, consentTemplateId } = template;
    const text = consentText(this.answer(), this.translate.instant('global.other'));
    this.loading.set(true);
    const request = this.aml.sendUpdateConsent(userConsentId, text, consentTemplateId);
    const response = await this.userRequests.responseFor(request);
    const isRefused = response?.vudoResponseStatus === 'ERROR';
    if (isRefused) await this.openPopup(_('profile_transfer.err_mess'));
    // After a success, the questionnaire stays locked until the platform ends the block.
    if (!response || isRefused) this.loading.set(false);
  }

  protected closeModal(): void {
    void this.aml.closeAMLPopup();
  }

  private change(part: Partial<ConsentAnswer>): void {
    this.answer.update((answer) => ({ ...answer, ...part }));
    this.errorKey.set(null);
  }

  private async showSuccess(): Promise<void> {
    await this.aml.closeAMLPopup();
    await this.openPopup(_('aml.successMessage'));
  }

  private async openPopup(message: string): Promise<void> {
    const modal = await this.modals.create({
      component: DefaultModal,
      componentProps: { title: _('aml.question-header'), message, showHeader: true },
      cssClass: 'custom-modal custom-modal-basic custom-modal-notification',
    });
    await modal.present();
  }
}
