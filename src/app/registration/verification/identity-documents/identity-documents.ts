/*
 * Keeps the document type and up to two files in one signal, from which the form, the state of the
 * button and the sending all work. Sending takes a snapshot of it, joins the files into one blob,
 * checks the size, encodes the blob and hands the request to `UserRequests`. These steps are
 * asynchronous, so the user is compared again before the upload, and the selection before the
 * files are cleared.
 */
import { Component, computed, inject, viewChildren } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { UPLOAD_TIMEOUT, UserService } from '../../../account/user/user-service';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { UserRequests } from '../../../core/session/user-requests';
import { perUserSignal } from '../../../core/user/per-user-signal';
import { UserInfoService } from '../../../core/user/user-info-service';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { type DocumentFile, DocumentConverter, MAX_DOCUMENT_SIZE, base64Of } from '../document-converter';
import { DocumentSlot } from '../document-slot/document-slot';

/** The accepted documents, with the codes that the platform uses. */
const OPTIONS = [
  { type: 'ID', text: 'zorv.identity-verification.identity-card' },
  { type: 'P', text: 'zorv.identity-verification.passport' },
  { type: 'SF', text: 'zorv.identity-verification.selfie' },
] as const;

/**
 * Updates replace the whole object instead of changing it, and `send` relies on this when it
 * compares references.
 */
interface DocumentSelection {
  readonly type: (typeof OPTIONS)[number]['type'];
  readonly front: DocumentFile | null;
  /** Only for identity cards. */
  readonly back: DocumentFile | null;
}

/**
 * Spread over a selection, this clears both sides and keeps the type. Its keys are also the side
 * names that `removeOtherSide` accepts.
 */
const NO_FILES = { front: null, back: null };

/** Sends an image or a PDF of the user's document to the platform, where a person checks it. */
@Component({
  selector: 'qz-identity-verification',
  imports: [DocumentSlot, FORM_IMPORTS, SendButton, TranslatePipe],
  templateUrl: './identity-documents.html',
  styleUrl: './identity-documents.css',
})
export class IdentityDocuments {
  private readonly user = inject(UserInfoService).iUserInfoData;
  private readonly userRequests = inject(UserRequests);
  private readonly users = inject(UserService);
  private readonly overlays = inject(OverlayService);
  private readonly translate = inject(TranslateService);
  private readonly converter = inject(DocumentConverter);
  private readonly slots = viewChildren(DocumentSlot);

  protected readonly options = OPTIONS;
  protected readonly chosen = perUserSignal<DocumentSelection>(() => ({ type: 'ID', ...NO_FILES }));
  /**
   * The form has no copy of the values. It writes to `chosen`, so the computed signals below
   * follow each input.
   */
  protected readonly form = form(this.chosen, { submission: { action: () => this.send() } });
  /**
   * One side is enough, even for an identity card. A busy slot blocks the sending although the
   * other side may be filled.
   */
  protected readonly isReady = computed(
    () => !!(this.chosen().front ?? this.chosen().back) && !this.slots().some((slot) => slot.isBusy()),
  );
  protected readonly hasBack = computed(() => this.chosen().type === 'ID');
  /**
   * An identity card has two sides, so the first slot is named "front". Other documents have one
   * slot with the name of the document: `P` gives the passport text. The search can't fail, as
   * `type` is derived from `OPTIONS`.
   */
  protected readonly frontName = computed(() =>
    this.hasBack()
      ? 'identity_document.front'
      : OPTIONS.find(({ type }) => type === this.chosen().type)!.text,
  );

  /** A PDF contains the whole document, so the other side is removed. */
  protected removeOtherSide(side: keyof typeof NO_FILES, file: DocumentFile | null): void {
    // The order of the spreads matters. For a PDF on the `back` side, both sides are cleared first
    // and then `back` is set again, which gives `{ front: null, back: file }`. Images and `null`
    // change nothing.
    if (file?.type === 'pdf') this.chosen.update((chosen) => ({ ...chosen, ...NO_FILES, [side]: file }));
  }

  protected empty(): void {
    this.chosen.update((chosen) => ({ ...chosen, ...NO_FILES }));
  }

  private async send(): Promise<void> {
    // The reference is kept to find out after the request whether the selection is still the one
    // that was sent.
    const sent = this.chosen();
    const { type, front, back } = sent;
    // Must be read before the first `await`, while the user who pressed the button is still the
    // current one.
    const userUuid = this.user.value?.uuid;
    // An unused side is left out, so a single file is a list of one. The front comes before the
    // back.
    const { blob, type: mimeType } = await this.converter.join([front, back].filter((file) => !!file));
    // Measured before the base64 encoding, which adds about a third. A blob of exactly the maximum
    // size is refused too.
    if (blob.size >= MAX_DOCUMENT_SIZE) {
      const text: string = this.translate.instant('profile.document-verification.msg_invalid_size');
      return this.showAlert(text.replace('%s', '1'));
    }
    const document = await base64Of(blob);
    // Another user may have logged in while the photos were converted.
    if (this.user.value?.uuid !== userUuid) return;
    const request = this.users.uploadVerificationDocument(document, type, mimeType, Date.now());
    const response = await this.userRequests.responseFor(request, UPLOAD_TIMEOUT);
    // `undefined` ends the sending silently, `null` leads to the general error below, and an
    // object brings its own message.
    if (response === undefined) return;
    // Keep files that were added while the request was running, as they haven't been sent.
    if (response?.vudoResponseStatus === 'OK' && this.chosen() === sent) this.empty();
    await this.showAlert(response ? response.message : this.translate.instant('profile.payment_error_init'));
  }

  private async showAlert(message?: string | null): Promise<void> {
    const header = this.translate.instant('profile.document-verification.msg_header');
    await this.overlays.alert({ header, message: message ?? undefined });
  }
}
