/** What the outside script of the face login offers, and what it gives back. */
export interface FaceLoginScript {
  create(options: { apiKey: string; apiURL: string; lang: string }): FaceLoginInstance;
}

export interface FaceLoginInstance {
  readonly isDesktop: boolean;
  warmup(): Promise<unknown>;
  renderLogin(
    container: HTMLElement,
    callbacks: { onSuccess(face: RecognisedFace): void; onError(error: unknown): void },
  ): void;
}

export interface RecognisedFace {
  readonly interviewId: string;
  readonly token: string;
  readonly transactionId: string;
  readonly interviewToken: string;
}
