/** The external script for the face login, and the data that it returns. */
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
