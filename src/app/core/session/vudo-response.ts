/** The envelope in which the platform answers most requests that change something. */
export interface VudoResponse<T = unknown> {
  readonly vudoResponseStatus: 'OK' | 'ERROR';
  /** For the user, in his language. */
  readonly message?: string | null;
  readonly data?: T | null;
}
